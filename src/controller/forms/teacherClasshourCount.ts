/*
 * Reports the lessons and attendances of teachers as actual against due, for the whole institution
 * or for one teacher alone. A change of the filter loads the teachers again, and each new result
 * resets which rows are unfolded. Rows and totals are derived from that result, while the export
 * reads the same filter as the request, so that both cover the same period and search.
 */
import { computed, reactive, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { useMailExport } from '@/component/reports/useMailExport'
import type { Id } from '@/records/id'
import { type ClasshourCount, classhourCounts } from '@/records/reports'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { dateToStr, format } from '@/service/values/days'

/** The four figures of a row, each as actual/due. */
const pairsOf = (count: (name: ClasshourCount) => number) =>
  classhourCounts.map(([actual, due]) => `${count(actual)}/${count(due)}`)

/** The lessons that teachers signed in for against those that were due: of all teachers, or one's own. */
export function teacherClasshourCountController() {
  const { isOwn = false } = useScreen('teacherClasshourCount').inputs
  const now = new Date()
  const filter = reactive({
    search: '',
    isContainsAudi: false,
    startDate: format(now, 'yyyy/MM/01'),
    endDate: dateToStr(now),
  })
  // Copies the filter at the time of the call and turns its two day texts into dates. Loading and
  // exporting both go through here.
  const asked = () => ({ ...filter, startDate: new Date(filter.startDate), endDate: new Date(filter.endDate) })
  const unfolded = ref(new Set<Id>())

  async function loadTeachers() {
    const { search: searchName, ...period } = asked()
    const question = { ...period, searchName, orgId: getLogin.orgId, isContainsTruancy: false } as const
    const { clshCountList } = await req('/classhour/teacherClshCount', question)
    if (!isOwn) return clshCountList
    // For one's own view the reply is narrowed to the teacher who is logged in. The result has one
    // row at most, and none if that teacher does not appear in the reply.
    return clshCountList.filter(({ orgTeacherId }) => isSame(orgTeacherId, getLogin.orgTeacherId)).slice(0, 1)
  }
  const { value: teachers, hasFailed, load } = useLoaded(loadTeachers)
  // Watching a reactive object is deep, so a change to the search, the trials or either day loads
  // again.
  watch(filter, load)
  // A new set replaces the old one, so rows opened by hand fold again after each load. In one's
  // own view the single row starts unfolded.
  watch(teachers, (rows = []) => {
    unfolded.value = new Set(isOwn ? rows.map(({ orgTeacherId }) => orgTeacherId) : [])
  })

  // A teacher's figures are read under names ending in "Sum", those of a class under names ending
  // in "Num". The totals convert each figure with `Number`, because adding texts would join them:
  // "1" and "2" would give "012" instead of 3. Before the first result the totals read 0/0.
  return {
    isOwn,
    filter,
    rows: computed(() =>
      teachers.value?.map((teacher) => ({
        id: teacher.orgTeacherId,
        name: teacher.teacherAlisaName,
        isUnfolded: unfolded.value.has(teacher.orgTeacherId),
        pairs: pairsOf((name) => teacher[`${name}Sum`]),
        classes: teacher.classNameAndCountList.map((counts) => ({
          name: counts.className,
          pairs: pairsOf((name) => counts[`${name}Num`]),
        })),
      })),
    ),
    totals: computed(() =>
      pairsOf((name) => teachers.value?.reduce((sum, teacher) => sum + Number(teacher[`${name}Sum`]), 0) ?? 0),
    ),
    hasFailed,
    load,
    // `delete` returns true if the id was there, which ends the expression; otherwise the id is
    // added. So one call unfolds and the next folds.
    toggle: (id: Id) => unfolded.value.delete(id) || unfolded.value.add(id),
    exportReport: useMailExport(() => ({ ...asked(), exportType: '老师课时统计' }), { isRecordMail: false }),
  }
}
