/*
 * Queries a student's trial charges and books trials, taking the organisation from the current
 * login anew at each call.
 */
import type { ParamsOf } from '#contracts/index'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/** The student's trial charges, each judged for the class hours. */
export async function chargesFor(enrollId: Id, classhourIds: Id[]) {
  const reply = await req('/chargeTryClsh/getTryChargeList', { orgId: getLogin.orgId, enrollId, classhourIds })
  return reply.tryCourseChargeList
}

/**
 * Splits the reply into the charges in force and those called off.
 */
export async function allChargesOf(enrollId: Id) {
  const reply = await req('/chargeTryClsh/getAllTryChargeList', { orgId: getLogin.orgId, enrollId })
  return { active: reply.tryCourseChargeList, cancelled: reply.offTryCourseChargeList }
}

/**
 * The type leaves out `orgId`: the booking is spread last, so one in it would replace the login's.
 */
export async function bookTrial(booking: Omit<ParamsOf<'/enrollaudition/newEnrollAudition'>, 'orgId'>) {
  await change('/enrollaudition/newEnrollAudition', { orgId: getLogin.orgId, ...booking })
}
