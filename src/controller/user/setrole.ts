import { go } from '@/app/history'

/** Asks a new user whether they run an institution or teach in one. */
export function SetroleCtrl() {
  function setRole(role: 'otgHead' | 'otgTeacher') {
    return role === 'otgHead' ? go('orginfoinput', { type: 1 }) : go('perinfoinput', { type: 2 })
  }
  return { setRole }
}
