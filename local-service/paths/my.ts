import type { Actions, Context } from '../context'

/** The first-use guides: the step of the home page follows from what the institution has, the others are kept. */
function guideOf({ store, user }: Context, orgId?: number) {
  const steps = [store.courses, store.classes, store.enrollments]
  const missing = steps.findIndex((table) => !table.find((row) => row.orgId === orgId))
  return { shouye: missing < 0 ? 4 : missing + 1, jigou: user.scheduleGuide ?? 0 }
}

export default {
  getGuide: ({ orgId }, context) => guideOf(context, context.memberOf(orgId).orgId),

  setGuide({ jigou }, context) {
    context.user.scheduleGuide = jigou
    return guideOf(context, context.user.currentOrgId)
  },
} satisfies Actions<'my'>
