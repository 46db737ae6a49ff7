/*
 * Loads the students to follow up and narrows them by age, stage, trial lessons, search and order.
 * The panel edits a draft of its own; confirming copies it into the filter, whose change triggers
 * a new request. Search and order reload silently, while a filter change also announces how many
 * students were found.
 */
import { computed, reactive, ref, watch } from 'vue'
import { backTo, useGoBack, useOpenScreen, useScreen } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { endAt, startAt } from '@/component/fields/dateRange'
import { useLoaded } from '@/component/loading/useLoaded'
import { useFilterChoices } from '@/component/students/useFilterChoices'
import { useStudentOrder } from '@/component/students/useStudentOrder'
import type { Id } from '@/records/id'
import type { FollowStage } from '@/records/leads'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/**
 * A function rather than a constant, so each use gets its own arrays.
 */
const anyTrial = () => ({ testCourseIdList: [] as Id[], testClassIdList: [] as Id[], testminTime: '', testmaxTime: '' })

/** The filters of the panel: what is chosen there holds for the list once it is confirmed. */
function useTrialFilter() {
  const { chooseCourses, chooseClasses, chooseLabel } = useFilterChoices()
  const draft = reactive({ ...anyTrial(), stuLabel: '' })

  function setPeriod([testminTime, testmaxTime]: [string, string]) {
    Object.assign(draft, { testminTime, testmaxTime })
  }

  return {
    draft,
    // While the other end is blank, the picked day stands in for it, so choosing one day starts
    // from a period of that single day.
    setStart: (day: string) => setPeriod(startAt(day, draft.testmaxTime || day)),
    setEnd: (day: string) => setPeriod(endAt(draft.testminTime || day, day)),
    /** Other courses take the ticks off the classes. */
    async selectCourses() {
      const testCourseIdList = await chooseCourses('试课课程', draft.testCourseIdList)
      // The ids are compared as joined text, such as "3,5", because the arrays may differ as
      // objects. An unchanged choice returns early and keeps the chosen classes.
      if (testCourseIdList.join() === draft.testCourseIdList.join()) return
      Object.assign(draft, { testCourseIdList, testClassIdList: [] })
    },
    async selectClasses() {
      draft.testClassIdList = await chooseClasses('试课班级', draft.testClassIdList, draft.testCourseIdList)
    },
    async selectLabel() {
      draft.stuLabel = await chooseLabel(draft.stuLabel)
    },
    reset: () => Object.assign(draft, anyTrial()),
  }
}

/** The students who are being followed up, all in one reply. */
export function potentialStuListCtrl() {
  const { inputs } = useScreen('potentialStuList')
  // Opened without an asker, the screen sends the back action to the enrolment home.
  if (!useOpenScreen().asker) useGoBack(() => backTo('my.enrollHome'))
  const { orderType, ...order } = useStudentOrder()
  const panel = useTrialFilter()
  /** Null until something was typed. */
  const search = ref<string | null>(null)
  // `trial` is a copy, so edits in the panel don't reach the request before they are confirmed.
  const filter = reactive({
    ages: [0, 99] as [number, number],
    followType: (inputs.selectedtype ?? '不限') as FollowStage | '不限',
    trial: { ...panel.draft },
  })

  const { value, hasFailed, load } = useLoaded(
    () =>
      req('/newEnroll/getPotentialStuList', {
        orgId: getLogin.orgId,
        orgTeacherId: getLogin.orgTeacherId,
        enrollStatus: filter.followType,
        searchName: search.value,
        orderType: orderType.value,
        age: filter.ages.join('-'),
        ...filter.trial,
      }),
    { onEveryEntry: true },
  )
  watch([search, orderType], load)
  // Watching the reactive object is deep, so ages, stage and trial all count. The message waits
  // for the load and is left out if it failed, as the count would then be out of date.
  watch(filter, async () => {
    await load()
    if (!hasFailed.value) shortToast(`共筛选出${value.value?.wholeNum ?? 0}位学员！`)
  })

  // `isNarrowed` can test `length` on each trial value because they are all strings or arrays,
  // empty when unset.
  return {
    search,
    ...order,
    filter,
    panel,
    isNarrowed: computed(() => Object.values(filter.trial).some(({ length }) => length)),
    rows: computed(() => value.value?.potentialStuInfoList),
    hasFailed,
    load,
    confirm() {
      // A new object triggers the watcher even if nothing was changed, so each confirmation
      // reloads and announces the count. A shallow copy is enough, as the panel's methods replace
      // its arrays instead of altering them.
      filter.trial = { ...panel.draft }
    },
  }
}
