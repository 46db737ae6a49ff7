import { go } from '@/app/history'
import { getLogin } from '@/service/remote/environment'

/** Asks a new user whether they run an institution or teach in one. */
export function SetroleCtrl() {
  function setRole(role: 'otgHead' | 'otgTeacher') {
    if (role === 'otgTeacher') return go('perinfoinput', { type: 2 })
    // Who was interrupted after creating the institution goes on, and doesn't create a second one.
    return go(getLogin.orgId ? 'perinfoinput' : 'orginfoinput', { type: 1 })
  }
  return { setRole }
}
