/*
 * Asks the service for one student's record and picks the class or the cards out of a record that
 * was loaded before, without a further request.
 */
import type { Id } from '@/records/id'
import type { StudentRecord } from '@/records/student'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

export function askStudent(enrollId: Id): Promise<StudentRecord> {
  // Read at each call, so the request carries the ids of whoever is signed in then.
  const { id: userId, orgTeacherId: enrollTeacherId } = getLogin
  return req('/enroll/getenrollstatusinfo', { userId, enrollId, enrollTeacherId })
}

/** A class that the student is in, with the charge that pays for it. */
export const studyingClass = ({ enrollStatusTrace }: StudentRecord, classId: Id) =>
  enrollStatusTrace.classBasicInfo?.find(({ classesId }) => isSame(classesId, classId))

/**
 * A record without cards gives an empty list.
 */
export const validCards = ({ enrollStatusTrace }: StudentRecord) =>
  enrollStatusTrace.card?.cardList.filter(({ isInvalid }) => !isInvalid) ?? []
