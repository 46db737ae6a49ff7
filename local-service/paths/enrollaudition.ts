import { type Actions, Refused } from '../context'

export default {
  cancelthisclasshour({ enrollAuditionId }, { store, requireTag }) {
    const booking = store.studentAttendance.get(enrollAuditionId)
    if (booking?.label !== '预约试课') throw new Refused('该预约已被取消')
    const { orgId } = store.enrollments.get(booking.enrollId)!
    requireTag(orgId, 'jiaowu_tag', 'jiaoxue_tag', 'zhaosheng_tag')
    store.studentAttendance.remove(booking.id)
    return { result: true }
  },
} satisfies Actions<'enrollaudition'>
