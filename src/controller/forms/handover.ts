/** The older handover of one teacher's students, or of their classes: first the receiver is chosen, then the work. */

import { computed, reactive } from 'vue'
import { go, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { letterRows } from '@/component/lists/letterRows'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ExchangeClass, Receiver } from '@/records/handover'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/**
 * Offers the possible receivers, arranged by `letterRows`. The choice goes on to `TU1461choosestu`
 * together with the giving teacher and the groups, which that screen needs.
 */
export function TU1461Controller() {
  const { orgTeacherId, groups } = useScreen('TU1461').inputs
  const receivers = useLoaded(async () => {
    const reply = await req('/orgteacher/getenrollteacherbyorgteacherid', { orgId: getLogin.orgId, orgTeacherId })
    return letterRows(reply.teacherForSelectList, 'teacherBriefInfoList')
  })
  return { ...receivers, choose: (receiver: Receiver) => go('TU1461choosestu', { orgTeacherId, groups, receiver }) }
}

/**
 * Shows the teacher's students in two sections, each with ticks of its own, and hands the ticked
 * ones to the receiver. The groups given by the opener decide which sections start unfolded, not
 * which are loaded.
 */
export function TU1461choosestuCtrl() {
  const { inputs, finish } = useScreen('TU1461choosestu')
  const { orgTeacherId, groups, receiver } = inputs
  const { value, hasFailed, load } = useLoaded(
    async () => (await req('/orgteacher/getenrollstubriefinfobyorgteacherid', { orgTeacherId })).enrollStuBriefInfo,
  )
  const lists = [
    ['在读学员', 'studyStuBriefInfos'],
    ['正在交流学员', 'communicateStuBriefInfo'],
  ] as const
  const sections = lists.map(([title, list]) => {
    // Empty until the reply is there, so the ticks have a list to work on from the start.
    const rows = computed(() => value.value?.[list] ?? [])
    const ticks = useTicks(() => rows.value, 'enrollId')
    // `reactive` unwraps the computed rows, which is why `commit` can filter them as a plain
    // array.
    return reactive({ title, rows, ticks, isOpen: groups.includes(title) })
  })

  async function commit() {
    // Both sections go into one request, including ticks in a section that is folded.
    const enrollIdList = sections.flatMap(({ rows, ticks }) => rows.filter(ticks.has).map(({ enrollId }) => enrollId))
    if (!enrollIdList.length) return showAlert('交接失败，请至少选择一个学员')
    // Here `orgTeacherId` is the receiver, while in the rest of this function it is the teacher
    // who gives the students away. Mixing them up would leave the students where they are.
    const params = { orgTeacherId: receiver.teacherId, enrollIdList }
    await change('/orgteacher/changeenrollteacherbyorgteacheridandenrollid', params)
    await showAlert('交接成功')
    // Goes to the work list of the giving teacher, where what remains can be seen.
    await finish('teacherworklist', { orgTeacherId })
  }

  return { receiver, sections, isLoaded: computed(() => !!value.value), hasFailed, load, commit }
}

/**
 * The same choice of a receiver for classes. `classId` is set if the handover was begun from a
 * single class; it is sent as an empty text otherwise, but passed on to the next screen as it is.
 */
export function TU1462teachhandoverCtrl() {
  const { orgTeacherId, classId } = useScreen('TU1462teachhandover').inputs
  const receivers = useLoaded(async () => {
    const params = { orgId: getLogin.orgId, orgTeacherId, classId: classId ?? '' }
    const reply = await req('/orgteacher/getclassteacherbyorgteacherid', params)
    return letterRows(reply.teacherForSelectList, 'teacherBriefInfoList')
  })
  return {
    ...receivers,
    choose: (receiver: Receiver) => go('TU1462Teachinghandover', { orgTeacherId, classId, receiver }),
  }
}

export function TU1462Ctrl() {
  const { inputs, finish } = useScreen('TU1462Teachinghandover')
  const { orgTeacherId, classId, receiver } = inputs
  // `loadClasses` uses `classes` and `ticks`, which are set up here and on the next line. It
  // touches them after its first await, so both exist even if loading starts at once; reading them
  // earlier would throw.
  const { value: classes, hasFailed, load } = useLoaded(loadClasses)
  const ticks = useTicks(() => classes.value, 'classId')

  async function loadClasses(): Promise<ExchangeClass[]> {
    const params = { beChangedorgTeacherId: orgTeacherId, selectOrgTeacher: receiver.teacherId }
    const { classExchangeInfoList: rows } = await req('/orgteacher/getteachclassbriefinfobyorgteacherid', params)
    // With a class given, just that row is ticked; without one, all are. Of three classes that
    // means one or three.
    const preset = rows.filter((row) => !classId || isSame(row.classId, classId))
    // `classes` is still empty during the first successful load, so the preset is applied then. A
    // later reload keeps what the user has ticked.
    if (!classes.value) ticks.set(preset, true)
    return rows
  }

  async function commit() {
    // Filtering the loaded rows sends the ids of classes that are in the present list, in its
    // order.
    const classIdList = (classes.value ?? []).filter(ticks.has).map((row) => row.classId)
    if (!classIdList.length) return showAlert('请至少选择一个班级')
    const params = { beChangedorgTeacherId: orgTeacherId, selectOrgTeacherId: receiver.teacherId, classIdList }
    const reply = await change('/orgteacher/changeclassteacherbyorgteacheridandclassid', params)
    // The request can succeed without changing anything. The screen then stays open with its
    // ticks, and the work list isn't opened.
    if (!reply?.isChanged) return showAlert('交接失败，请至少选择一个班级')
    await showAlert('交接成功')
    await finish('teacherworklist', { orgTeacherId })
  }

  return { receiver, classes, ticks, hasFailed, load, commit }
}
