import type { ParamsOf } from '#contracts/index'
import type { Id } from '@/records/id'
import { bookOnce, studentRecordOf } from '@/service/fees/bookOnce'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/** The student's trial charges, each judged for the class hours. */
export async function chargesFor(enrollId: Id, classhourIds: Id[]) {
  const reply = await req('/chargeTryClsh/getTryChargeList', { orgId: getLogin.orgId, enrollId, classhourIds })
  return reply.tryCourseChargeList ?? []
}

export async function allChargesOf(enrollId: Id) {
  const reply = await req('/chargeTryClsh/getAllTryChargeList', { orgId: getLogin.orgId, enrollId })
  return { active: reply.tryCourseChargeList ?? [], cancelled: reply.offTryCourseChargeList ?? [] }
}

/** Gives the function that books a form's trial lessons, once however often it is sent. */
export function useBooking() {
  const book = bookOnce()
  return async (booking: Omit<ParamsOf<'/enrollaudition/newEnrollAudition'>, 'orgId'>) => {
    await book(
      () => change('/enrollaudition/newEnrollAudition', { orgId: getLogin.orgId, ...booking }),
      async () => (await studentRecordOf(booking.enrollId)).followUpTheRecord.tryCourseList,
    )
    announce('attendance')
  }
}
