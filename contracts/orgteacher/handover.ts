/*
 * Hands the students and classes of one teacher over to another. For each of the two there is a
 * read of the possible receivers, a read of what can be handed over, and a change that takes the
 * receiver and a list of ids. The staff list and a teacher's work list are read by paths of their
 * own.
 */
import * as v from 'valibot'
import type { ExchangeClass, ExchangeStudent, Receiver, StaffRow, WorkList } from '@/records/handover'
import { reads, sets } from '../contract'
import { flag, id, ids, orEmpty, text } from '../fields'

/**
 * The shape that the receiver reads for students and for classes share; a change here affects
 * both.
 */
interface Receivers {
  /**
   * Teachers come in groups under a `tag`, not as one flat list. The outer list may be absent, so
   * a caller has to allow for undefined.
   */
  teacherForSelectList?: { tag: string; teacherBriefInfoList: Receiver[] }[]
}

/** The older handover, of students and classes apart. */
export default {
  '/orgteacher/getorgteacherjoininfobyorgidandname': reads<{ orgTeacherJoinInfoList: StaffRow[] }>()({
    orgId: id,
    name: text,
    isHeadmaster: v.optional(flag),
  }),
  '/orgteacher/getorgteacherjoindetailinfobyorgteacherid': reads<{ orgTeacherJoinDetaliInfo: WorkList }>()({
    orgTeacherId: id,
  }),
  '/orgteacher/getenrollteacherbyorgteacherid': reads<Receivers>()({ orgId: id, orgTeacherId: id }),
  '/orgteacher/getenrollstubriefinfobyorgteacherid': reads<{
    /**
     * Either list may be absent by itself.
     */
    enrollStuBriefInfo: { studyStuBriefInfos?: ExchangeStudent[]; communicateStuBriefInfo?: ExchangeStudent[] }
  }>()({ orgTeacherId: id }),
  /** `orgTeacherId` is the receiver. */
  '/orgteacher/changeenrollteacherbyorgteacheridandenrollid': sets<{ isChanged: boolean }, 'isChanged'>(['students'])({
    orgTeacherId: id,
    enrollIdList: ids,
  }),
  '/orgteacher/getclassteacherbyorgteacherid': reads<Receivers>()({
    orgId: id,
    orgTeacherId: id,
    classId: orEmpty(id),
  }),
  '/orgteacher/getteachclassbriefinfobyorgteacherid': reads<{ classExchangeInfoList: ExchangeClass[] }>()({
    beChangedorgTeacherId: id,
    selectOrgTeacher: id,
  }),
  '/orgteacher/changeclassteacherbyorgteacheridandclassid': sets<{ isChanged: boolean }, 'anyReply'>([
    'classes',
    'classHours',
    'teachers',
  ])({
    beChangedorgTeacherId: id,
    selectOrgTeacherId: id,
    classIdList: ids,
  }),
}
