import { adds } from '../contract'
import { dashedDay, flag, id, orEmpty } from '../fields'

/** The class of the class hour that is visited is empty where the user didn't have to choose it. */
export default {
  '/classhourstudent/tempaddclasshour': adds<unknown, 'anyReply'>(['attendance'])({
    classId: orEmpty(id),
    classhourId: id,
    stuId: id,
    chargeId: id,
    userId: id,
    orgTeacherId: id,
    isAttend: flag,
  }),
  /** Answers false when it fails. */
  '/classhourstudent/changestudentclasshour': adds<unknown, 'truthyReply'>(['attendance'])({
    stuId: id,
    classHourIdBefore: id,
    classHourIdAfter: id,
    afterClassId: orEmpty(id),
    orgTeacherId: id,
    /** The student is present in the class hour that he visits, and was truant in the one that he leaves. */
    isAttend: flag,
    isAbsent: orEmpty(flag),
    /** The day to which his charge is extended. */
    chargeEndDate: orEmpty(dashedDay),
  }),
}
