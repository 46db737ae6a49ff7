/*
 * Keeps what the roster asks for in three reactive sources, the search text, the filter and the
 * direction of each sort column, and loads again when one of them changes. A change of filter or
 * direction empties the search first, so the request that follows carries none. The count in a
 * reply is told as a toast only if tellsTotal was raised beforehand.
 */
import { computed, reactive, ref, watch } from 'vue'
import { ask } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { openProfile } from '@/component/students/roster'
import type { ChosenClass } from '@/records/enrolment'
import type { RosterRow } from '@/records/intake'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

type Sort = '入学时间' | '姓名'

/**
 * Each call makes a new ages array and an explicit ownClass key. Assigning the result to the
 * filter therefore overwrites an earlier class, and triggers the watchers even when all values are
 * as before.
 */
const unfiltered = (ownClass?: ChosenClass) => ({
  ages: [0, 99] as [number, number],
  leftTag: '' as boolean | '',
  sort: '入学时间' as Sort,
  ownClass,
})

/** Each once, whether the student's own line names it or a charge. */
export const classesOf = ({ studentClasses, studentSpendInfoList }: RosterRow) => {
  const paidFor = studentSpendInfoList.flatMap(({ cardClassesInfoList }) => cardClassesInfoList)
  // With studentClasses 'A|B' and charges for B and C this gives A, B, C.
  return studentClasses
    ? [...new Set([...studentClasses.split('|'), ...paidFor.map(({ className }) => className)])]
    : []
}

/** The institution's students. A filter ends the search, and a return from another screen ends both. */
export function stuAdminCtrl() {
  const search = ref('')
  const filter = reactive(unfiltered())
  const isDescending = reactive({ 入学时间: true, 姓名: true })
  let tellsTotal = false

  const { value, hasFailed, load } = useLoaded(() => {
    const { ages, leftTag, sort, ownClass } = filter
    const question = {
      orgId: getLogin.orgId,
      searchName: search.value,
      sortRule: sort + (isDescending[sort] ? '倒排' : '正排'),
      leftTag,
      minAge: ages[0],
      maxAge: ages[1],
      classId: ownClass?.classId ?? '',
    }
    return req('/enroll/selectstudenthomepage', { ...question, page: 0, num: 1000 }, { quiet: true })
  })
  // Has to be synchronous: the load queued by the next watcher then already sees the empty search,
  // and one request covers both changes.
  watch([filter, isDescending], () => (search.value = ''), { flush: 'sync' })
  watch([search, filter, isDescending], load)
  watch(value, (reply) => {
    if (tellsTotal) shortToast(`共筛选出${reply?.wholeNum ?? 0}位学员！`)
    tellsTotal = false
  })

  const orderOf = (sort: Sort) => (filter.sort !== sort ? '' : isDescending[sort] ? '倒序' : '正序')

  return {
    search,
    filter,
    reply: value,
    hasFailed,
    load,
    orders: computed(() => ({ 入学时间: orderOf('入学时间'), 姓名: orderOf('姓名') }) as const),
    sortBy(sort: Sort) {
      filter.sort = sort
      isDescending[sort] = !isDescending[sort]
    },
    tellTotal() {
      tellsTotal = true
    },
    async chooseClass() {
      const chosen = await ask('TU44SelectClass', { courseName: '全部班级' })
      if (!chosen) return
      // An empty answer takes the class filter off without telling a count; no answer at all
      // leaves everything as it was.
      tellsTotal = chosen.length > 0
      Object.assign(filter, unfiltered(chosen[0]))
    },
    async open(row: RosterRow) {
      await openProfile(row)
      Object.assign(filter, unfiltered())
    },
  }
}
