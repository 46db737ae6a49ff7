/*
 * Compares the course and class lists as they are now with what the caller was last sent, so that
 * unchanged lists needn't be fetched again. The rows must be built just as the list actions build
 * them, or unchanged lists would look new.
 */
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import { classRows } from '../../rows/classes'
import { courseRows } from '../../rows/courses'
import { isNews } from '../../rules/values/sentLists'

export default {
  /** Tells which lists have changed since the caller got them. */
  hasCourseAndClass({ orgId }, context) {
    const { store, now } = context
    const member = context.memberOf(orgId)
    const classes = classRows(store, member, dateToStr(now))
    return {
      hasCourse: isNews(context, 'courses', courseRows(store, member)),
      hasClass: isNews(context, 'classes', classes),
      hasSchedule: classes.some(({ courseNum }) => courseNum > 0),
    }
  },
} satisfies Actions<'jiaowu'>
