import { reactive } from 'vue'
import type { Id } from '@/records/id'
import { getLogin, nobody } from '@/service/remote/environment'
import { initData, restart } from './runState'
import { setMyIsNew } from './shell'

interface TeacherInfo {
  orgName: string
  phone: string
  portraitLink: string
  teacherName: string
  teacherAliasname: string
  orgTeacherAliasname: string
  orgTeacherName?: string
  teachIco?: string
  /** There is news of competitions that the teacher hasn't seen. */
  isMatchNotview?: boolean
  /** The institution takes part in competitions. */
  isMatchJoin?: boolean
  userAddressId?: Id
  userAddressName?: string
}

const noTeacher = (): TeacherInfo => ({
  orgName: '',
  phone: '',
  portraitLink: '',
  teacherName: '',
  teacherAliasname: '',
  orgTeacherAliasname: '',
})

/** The signed-in teacher's profile in the current institution. */
export const teacherinfo = reactive(noTeacher())

interface Notice {
  orgId: Id
  classhourId: Id
  stuId: Id
  notificationId: Id
  /** The state to open. */
  state: string
  /** 1 before class, 2 during class, 3 after class. */
  courseType?: Id
  orgNoticesType?: Id
  notificationType?: string
}

const noNotice = (): Notice => ({ orgId: '', classhourId: '', stuId: '', notificationId: '', state: '' })

/** A notification that was tapped and waits for its institution, or for the sign-in. */
export const noticesRemindsService = reactive(noNotice())

export const forgetNotice = () => restart(noticesRemindsService, noNotice())

/** Nothing of the last user and their institution is left for the next one. */
export function forgetUser(): void {
  initData()
  Object.assign(getLogin, nobody())
  restart(teacherinfo, noTeacher())
  setMyIsNew(false)
}
