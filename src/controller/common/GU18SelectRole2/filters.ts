import { computed, reactive, ref } from 'vue'
import { useLatest } from '@/component/loading/useLatest'
import type { Id } from '@/records/id'
import type { StuStatus } from '@/records/notice'
import { studentsIn, teachersIn } from '@/service/notices/recipients'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { useClassChoice } from './classChoice'
import type { People } from './people'

/** Narrows the teachers to those of some classes; a list that it brings has nobody chosen. */
export function useTeacherFilter(teachers: People) {
  const latest = useLatest()
  const classes = useClassChoice()
  const isSet = computed(() => classes.classIds.length > 0)
  /** What the list was brought by; the panel goes back to it when another list doesn't come. */
  let listed: Id[] = []

  async function apply() {
    if (!isSet.value) return teachers.search()
    const asked = { orgId: getLogin.orgId, classId: classes.classIds }
    try {
      teachers.show(teachersIn(await latest(req('/notification/FilterTeacherList', asked))))
      listed = asked.classId
    } finally {
      classes.tickOnly(listed)
    }
  }

  function reset() {
    classes.ticked.clear()
    listed = []
    teachers.reset()
  }

  return reactive({ classes, isSet, apply, reset })
}

/** Narrows the students by their status and their classes, and takes back the choice of those who were shown. */
export function useStudentFilter(students: People, everyClass: () => Id[]) {
  const latest = useLatest()
  const stuStatus = ref<StuStatus>('在读学员')
  const unlimitedCourseAndClass = ref(true)
  const classes = useClassChoice(() => {
    unlimitedCourseAndClass.value = false
  })
  const isSet = computed(() => stuStatus.value !== '全部')
  const shownInPanel = () => ({
    status: stuStatus.value,
    isUnlimited: unlimitedCourseAndClass.value,
    classIds: classes.classIds,
  })
  /** What the list was brought by; the panel goes back to it when another list doesn't come. */
  let listed = shownInPanel()

  function wantedClasses() {
    if (stuStatus.value !== '在读学员') return []
    return classes.classIds.length || unlimitedCourseAndClass.value ? classes.classIds : everyClass()
  }

  async function load() {
    const asked = { orgId: getLogin.orgId, classId: wantedClasses(), minage: 0, maxage: 99, stuStatus: stuStatus.value }
    const wanted = shownInPanel()
    try {
      const reply = await latest(req('/notification/FilterStudentList', asked))
      listed = wanted
      return studentsIn(reply)
    } finally {
      stuStatus.value = listed.status
      unlimitedCourseAndClass.value = listed.isUnlimited
      classes.tickOnly(listed.classIds)
    }
  }

  function listEverybody() {
    listed = { status: '全部', isUnlimited: false, classIds: [] }
    students.reset()
  }

  async function apply() {
    if (isSet.value || classes.classIds.length) return students.show(await load())
    students.tickShown(false)
    students.search()
  }

  function changeStuStatus(status: StuStatus) {
    stuStatus.value = status
    if (status === '全部') listEverybody()
    if (status === '在读学员') return
    classes.showFirstCourse()
    unlimitedCourseAndClass.value = false
  }

  function toggleUnlimited() {
    unlimitedCourseAndClass.value = !unlimitedCourseAndClass.value
    if (unlimitedCourseAndClass.value) classes.ticked.clear()
  }

  function reset() {
    stuStatus.value = '全部'
    classes.ticked.clear()
    listEverybody()
  }

  return reactive({
    stuStatus,
    unlimitedCourseAndClass,
    classes,
    isSet,
    load,
    apply,
    changeStuStatus,
    toggleUnlimited,
    reset,
  })
}

export type StudentFilter = ReturnType<typeof useStudentFilter>
