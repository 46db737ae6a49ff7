/*
 * Holds the state of the weekly schedule and loads it again when the week, the search text or the
 * subject changes. Those three refs make up the question: gotoweeks, seach and openModalSubject
 * set them and call onloadSchedule, which goes through requestIfAllowed to requestWeek. Entering
 * begins a check of rights, kept in role, that the requests wait for. A new day goes through
 * gotoweeks as well, so caption and selected day move together.
 */
import { computed, markRaw, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { chooseSubject } from '@/component/classes/chooseSubject'
import { useTab } from '@/component/frame/useTab'
import { useToday } from '@/component/frame/useToday'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ScheduledClasshour } from '@/records/classhour'
import { chooseWeek } from '@/schedule/chooseWeek'
import { readSchedule } from '@/schedule/readSchedule'
import { thisWeek, weekCaption } from '@/schedule/weeks'
import { handleOverlapClasshours } from '@/service/classes/classHours'
import { allSubjects } from '@/service/reference/subjectTable'
import { environment, getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole, loadGrant } from '@/service/session/permissions'
import { onReset } from '@/service/session/runState'
import { shell } from '@/service/session/shell'
import { addDays } from '@/service/values/days'
import { useGuide } from './TU12/guide'
import { checkclass, openClass } from './TU12/taps'

const seesSchedule = () => getRole(['kebiao_tag', 'kb_all_tag', 'kb_class_tag'])

/**
 * Closed comes first, whatever the status; the last class hour changes only the text, so its
 * background still tells done from undone.
 */
function eventStyle({ isOpen, status, lastClassHour }: ScheduledClasshour) {
  if (!isOpen) return { background: 'var(--closed)', color: 'var(--text-weak)' }
  const background = status === '已完成' ? 'var(--done)' : 'var(--undone)'
  return lastClassHour ? { background, color: 'var(--last)', fontWeight: 600 } : { background }
}

/** The institution's class hours of one week, by room and hour. */
export function TU12Controller() {
  const { arrived } = useScreen('my.TU12')
  const selectedDate = ref(Date.now())
  const caledata = ref(thisWeek)
  const searchvalue = ref('')
  const subject = ref({ name: allSubjects, path: '' })

  /** The check of the teacher's rights that the last entry began. */
  let role: Promise<unknown> | undefined

  async function requestWeek(type: '' | '生成课表') {
    const question = {
      orgId: getLogin.orgId,
      scheduleViewType: '机构课表',
      type,
      seachName: searchvalue.value,
      selectedDate: selectedDate.value,
      subject: subject.value.path === allSubjects ? undefined : subject.value.path,
    } as const
    // The reply is held back until the check of rights has ended; if that check fails, so does the
    // load.
    const [reply] = await Promise.all([req('/classhour/getclasshourschedule', question), role])
    const { rooms, events, duration } = readSchedule(reply)
    handleOverlapClasshours(rooms, events)
    // markRaw keeps Vue from making the nested events reactive; a change inside them redraws
    // nothing, so a new week has to be a new object.
    return markRaw({ rooms, events, duration, question: JSON.stringify(question) })
  }

  async function requestIfAllowed() {
    // With a known right the request runs beside the check. Without one the check may still grant
    // it, so it is awaited and the right is read again; if it is still lacking, there is no
    // request and no week.
    if (!seesSchedule()) await role
    if (seesSchedule()) return requestWeek('')
  }
  const { value: week, hasFailed, load: onloadSchedule } = useLoaded(requestIfAllowed, { isLater: true })

  const hasGrid = computed(() => !hasFailed.value && Boolean(week.value?.rooms.length))
  const { guide, setGuide } = useGuide(hasGrid)

  /** The shown week for its pictures; the students' names have to be asked for. */
  const weekFor = async (withStudents: boolean) =>
    withStudents || hasFailed.value || !week.value ? requestWeek(withStudents ? '生成课表' : '') : week.value

  function gotoweeks(date: Date) {
    selectedDate.value = date.getTime()
    caledata.value = weekCaption(date)
    return onloadSchedule()
  }

  async function pickWeek() {
    const monday = await chooseWeek(selectedDate.value)
    if (monday) await gotoweeks(monday)
  }

  function seach(text: string) {
    searchvalue.value = text
    return onloadSchedule()
  }

  async function openModalSubject() {
    const chosen = await chooseSubject()
    if (!chosen) return
    subject.value = chosen
    await onloadSchedule()
  }

  // Leaves the subject alone, which the useTab callback below resets, and loads nothing itself.
  function clearData() {
    selectedDate.value = Date.now()
    caledata.value = thisWeek
    searchvalue.value = ''
  }

  onReset(clearData)

  // "本周" goes along with the days; another week stays, and may become this one.
  watch(useToday(), () => gotoweeks(caledata.value === thisWeek ? new Date() : new Date(selectedDate.value)))

  function enterAnew() {
    week.value = undefined
  }

  async function enter() {
    if (arrived().type === 1) shell.sideMenuIsOpen = false
    // Set before onloadSchedule runs, which would otherwise wait for the check of an earlier
    // entry.
    role = loadGrant()
    await Promise.all([onloadSchedule(), setGuide()])
  }
  // Entering by the tab starts with all subjects but keeps the week and the search. The returned
  // enter does not touch the subject.
  useTab('jigou', enterAnew, () => {
    subject.value = { name: allSubjects, path: '' }
    return enter()
  })

  return {
    stage: { debug: '开发', test: '测试', tiYan: '', release: '', localhost: '' }[environment.env],
    grantTimeTable: computed(seesSchedule),
    caledata,
    gotolastweek: () => gotoweeks(addDays(selectedDate.value, -7)),
    gotonextweek: () => gotoweeks(addDays(selectedDate.value, 7)),
    pickWeek,
    searchvalue,
    seach,
    subject,
    openModalSubject,
    week,
    weekFor,
    hasFailed,
    enter,
    eventStyle,
    checkclass,
    openClass,
    guide,
  }
}
