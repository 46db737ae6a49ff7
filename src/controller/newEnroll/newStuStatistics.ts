/*
 * Lists new students in pages and groups them by day, narrowed by text, status, period and the
 * people involved. The list takes its parameters from the filter and the chosen people, and each
 * reply also brings the total and the summary of the whole period. The pickers only change this
 * state. The export takes the filter's values at the time it is asked for.
 */
import { reactive, ref } from 'vue'
import { ask, useScreen } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import { useCountToast } from '@/component/reports/recordLists'
import { useMailExport } from '@/component/reports/useMailExport'
import { pickReferrer } from '@/component/students/origin'
import type { Id } from '@/records/id'
import type { NewStuDay, NewStuStatus } from '@/records/leads'
import { getLogin } from '@/service/remote/environment'
import { dashed, dateToStr } from '@/service/values/days'

type Person = { id: Id; name: string } | undefined

/** The students who were registered in a period, day by day. */
export function newStuStatisticsCtrl() {
  const { inputs } = useScreen('newStuStatistics')
  // A period handed over by the caller comes first; otherwise it runs from the first of January of
  // this year to today.
  const now = new Date()
  const filter = reactive({
    search: '',
    newStuStatus: '不限' as NewStuStatus,
    startDate: inputs.startDate ?? `${now.getFullYear()}/01/01`,
    endDate: inputs.endDate ?? dateToStr(now),
  })
  // The keys are the roles as the user sees them, and one without a person doesn't narrow the
  // list.
  const people = reactive<Record<'推荐人' | '招生老师' | '试课老师', Person>>({
    推荐人: undefined,
    招生老师: undefined,
    试课老师: undefined,
  })
  const totalDaySummary = ref('')
  const tellCount = useCountToast(filter)

  function recordsOf({ daySummary, newStuRecords }: NewStuDay) {
    // The summary comes as three parts divided by bars: the day, the enrolled and the others.
    const [day, enrolled, others] = daySummary.split('|')
    // The heading follows the status filter. From 今天|已报名0人|未报名3人 it shows both counts for 不限, but
    // 未报名3人 alone for 未报名.
    const summary = { 不限: `${enrolled} ${others}`, 已报名: enrolled, 未报名: others }[filter.newStuStatus]
    // Each record carries its day and summary, since the nesting by day is lost when the list is
    // flattened.
    return newStuRecords.map((record) => ({ ...record, day, summary }))
  }

  const list = usePagedList({
    path: '/newEnroll/getNewStuStatisticsInfo',
    // A function, so that each request reads the state of that moment. A person who isn't chosen
    // is sent as an empty string, and days are sent with dashes though the filter keeps them with
    // slashes.
    params: () => ({
      orgId: getLogin.orgId,
      searchName: filter.search,
      newStuStatus: filter.newStuStatus,
      referrerFilter: people.推荐人?.id ?? '',
      enrollTeachFilter: people.招生老师?.id ?? '',
      tryTeachFilter: people.试课老师?.id ?? '',
      startDate: dashed(filter.startDate),
      endDate: dashed(filter.endDate),
    }),
    by: 'index',
    rows: (reply) => reply.workRecords.flatMap(recordsOf),
    total: (reply) => reply.wholeNum ?? 0,
    key: 'enrollId',
    // The summary is replaced with each page, and a reply without one empties it.
    loaded(reply) {
      totalDaySummary.value = reply.totalDaySummary ?? ''
      tellCount(reply.wholeNum)
    },
  })

  /** The picker has no way to choose nobody: leaving it does that. */
  async function chooseReferrer() {
    const chosen = await pickReferrer(people.推荐人?.id)
    people.推荐人 = chosen && { id: chosen.referrerId, name: chosen.name }
  }

  async function chooseTeacher(role: '招生老师' | '试课老师') {
    const current = people[role]
    // Trial lessons are given by teaching staff, so that role is looked up under 教学老师, while the
    // recruiter's role has its own list.
    const chosen = await ask('selectTeachCommon', {
      title: `选择${role}`,
      roleType: role === '招生老师' ? role : '教学老师',
      hascheckedlist: current ? [current.id] : [],
    })
    // Leaving the picker keeps the person chosen before; confirming with nobody checked gives an
    // empty list and removes them.
    if (chosen) people[role] = chosen[0] && { id: chosen[0].orgTeacherId, name: chosen[0].aliasname }
  }

  return {
    filter,
    people,
    list,
    totalDaySummary,
    // The referrer is picked among families and the other two among teachers, hence the two ways.
    choose: (role: keyof typeof people) => (role === '推荐人' ? chooseReferrer() : chooseTeacher(role)),
    exportReport: useMailExport(() => ({
      ...filter,
      exportType: '新生记录',
      startDate: new Date(filter.startDate),
      endDate: new Date(filter.endDate),
    })),
  }
}
