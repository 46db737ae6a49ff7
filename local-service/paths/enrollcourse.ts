/*
 * Looks up or creates the link between a student and a course of interest. The lookup asks for an
 * own enrolment, creation for an editable student and a course of the same institution.
 */
import { type Actions, Refused } from '../context'
import { courseIn, intentFor, setIntent } from '../rules/recruitment/intents'
import { editableStudent } from '../rules/students/followUp'
import { ownEnrollment } from '../rules/students/students'

/** An intent that was given up doesn't count, and is taken up again. */
export default {
  getenrollcourseidbyenrollidandcourseid({ enrollId, courseId }, context) {
    const intent = intentFor(context.store, ownEnrollment(context, enrollId).id, courseId)
    return intent?.state === '有意向' ? { enrollCourseId: intent.id } : {}
  },

  createenrollcourseidbyenrollidandcourseid({ enrollId, courseId }, context) {
    const { store } = context
    courseIn(store, editableStudent(context, enrollId).enrollment.orgId, courseId)
    // An intent in another state passes on to setIntent instead of being refused as a duplicate.
    if (intentFor(store, enrollId, courseId)?.state === '有意向') throw new Refused('该课程已经是意向课程')
    return { enrollCourseId: setIntent(store, enrollId, courseId).id }
  },
} satisfies Actions<'enrollcourse'>
