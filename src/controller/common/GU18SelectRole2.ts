/*
 * Lets teachers and parents be chosen on two tabs, each with its own people and its own filter.
 * people and filter point to those of the open tab, while count, summary, clear and save take both
 * together. The first load offers the classes to both filters, asks for the students in reading
 * and only then fills the lists. The screen is left with the chosen people through save, or with
 * empty lists by going back.
 */
import { computed, ref, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { back, useGoBack, useLeaveGuard, useScreen } from '@/app/history'
import { useOverlay } from '@/app/overlays'
import { confirmAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { type RecipientTab, studentsIn, teachersIn } from '@/service/notices/recipients'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { useStudentFilter, useTeacherFilter } from './GU18SelectRole2/filters'
import { type People, usePeople } from './GU18SelectRole2/people'

/** Lets the sender of a notice choose the teachers and the parents who get it. */
export function GU18SelectRole2Ctrl() {
  const { inputs, answer } = useScreen('GU18SelectRole2')
  const teachers = usePeople(inputs.teacherList)
  const students = usePeople(inputs.stuList)
  const teacherFilter = useTeacherFilter(teachers)
  // Passed as a function because the classes are offered only during the load, after this line has
  // run.
  const studentFilter = useStudentFilter(students, () => teacherFilter.classes.allIds)

  const tab = ref<RecipientTab>('学生家长')
  const people = computed(() => (tab.value === '老师' ? teachers : students))
  const filter = computed(() => (tab.value === '老师' ? teacherFilter : studentFilter))
  const isFiltering = ref(false)
  const isListingChosen = ref(false)
  useOverlay(isFiltering)

  const {
    value: isLoaded,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const reply = await req('/notification/getSendSotificationList', { orgId: getLogin.orgId })
      teacherFilter.classes.offer(reply.classAndCourse)
      teacherFilter.classes.showFirstCourse()
      studentFilter.classes.offer(reply.classAndCourse, { onlyWithStudents: true })
      // Awaited before either list is started: if this request fails, the load fails and nobody
      // can be chosen yet.
      const inReading = await studentFilter.load()
      teachers.start(teachersIn(reply))
      students.start(studentsIn(reply))
      // The list starts with all students and is narrowed afterwards, so those chosen earlier who
      // are not in reading stay chosen without being shown.
      students.narrow(inReading)
      return true
    },
    { fillsForm: true },
  )

  function showtab(next: RecipientTab) {
    // The panel belongs to the filter of one tab; left open, it would turn into that of the other.
    // A tap on the current tab leaves it open.
    if (next !== tab.value) isFiltering.value = false
    tab.value = next
  }

  function applyFilter() {
    isFiltering.value = false
    return filter.value.apply()
  }

  const count = computed(() => teachers.chosen.length + students.chosen.length)
  const summary = computed(() => {
    // An empty array disappears in flat, so a group with nobody leaves no stray comma: one teacher
    // and two parents give 已选择1位老师，2位学员家长, one teacher alone 已选择1位老师.
    const counted = ({ chosen }: People, unit: string) => (chosen.length ? `${chosen.length}位${unit}` : [])
    const parts = [counted(teachers, '老师'), counted(students, '学员家长')].flat()
    return count.value ? `已选择${parts.join('，')}` : '未选择发送对象'
  })
  watch(count, () => {
    // Covers both ways to reach zero, clearing everything and taking out the last person singly.
    if (!count.value) isListingChosen.value = false
  })

  function clear() {
    teachers.choose([])
    students.choose([])
  }

  const save = () => answer({ teacherList: teachers.chosen, stuList: students.chosen })

  useLeaveGuard(() => !count.value || confirmAlert('您有选择的学员和老师，确定离开吗？'))
  // Who leaves gives up the choice, also one that was confirmed earlier.
  useGoBack(() => (isLoaded.value ? answer({ teacherList: [], stuList: [] }) : back()))

  return {
    isLoaded,
    hasFailed,
    load,
    tab,
    showtab,
    people,
    teachers,
    students,
    filter,
    studentFilter,
    isFiltering,
    applyFilter,
    count,
    summary,
    isListingChosen,
    clear,
    save,
    goBack: leaveScreen,
  }
}
