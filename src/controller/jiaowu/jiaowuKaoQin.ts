import { useAdditions } from './jiaowuKaoQin/additions'
import { useWorkspace } from './jiaowuKaoQin/workspace'

/** The work on one lesson after another of a class: preparing it, taking its attendance, summing it up. */
export function jiaowuKaoQinCtrl() {
  const workspace = useWorkspace()
  return { workspace, additions: useAdditions(workspace) }
}
