/*
 * Leads through four steps: the teacher who gives, the students, the classes and the receiver,
 * after which one change sends everything ticked. The giver's id governs the rest, as students and
 * classes are requested for it and another giver empties both lists and the receiver. A list is
 * loaded when its step is first entered, and the failure and retry shown belong to the current
 * step's list. Opened with a teacher given, the screen goes straight on to the students.
 */
import { computed, reactive, ref, watch } from 'vue'
import { useGoBack, useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import { useSteps } from '@/component/wizard/useSteps'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { failsAs } from '@/service/remote/failsAs'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { seachName } from '@/service/text/searchRows'

/**
 * 高远 with the alias 高老师 becomes 高远(高老师); an empty alias, or one equal to the name, adds nothing.
 */
const labelOf = (name: string, alias: string, gap = '') => (!alias || name === alias ? name : `${name}${gap}(${alias})`)

/** Hands the students that a teacher follows up, and the classes that they teach, to another teacher. */
export function jobHandoverCtrl() {
  const { inputs, finish } = useScreen('jobHandover')
  const { orgId } = getLogin
  const teachId = ref<Id>('')
  const handoverTeachId = ref<Id>('')
  const searches = reactive(['', '', '', ''])
  const steps = useSteps((step) => step > 0 || !!teachId.value)
  const leave = () => (inputs.teachId ? finish() : finish('dayBussiness'))
  useGoBack(leave)

  const teachList = useLoaded(async () => (await req('/admin/getHandoverTeachList', { orgId })).teachList)
  const stuList = useLoaded(
    async () => {
      const { stus } = await req('/admin/getTeachUnderStuList', { orgId, teachId: teachId.value })
      // A missing list becomes an empty one, because undefined rows mean "not loaded yet" to
      // next().
      return (stus ?? []).map((row) => ({ ...row, label: labelOf(row.stuName, row.stuAliasname, ' ') }))
    },
    { isLater: true, fillsForm: true },
  )
  const classList = useLoaded(
    async () => (await req('/admin/getTeachUnderClassList', { orgId, teachId: teachId.value })).classList,
    { isLater: true, fillsForm: true },
  )
  // A list without rows yet is left out; next() loads it when its step is entered. An empty list
  // counts as loaded.
  useReload(() => Promise.all([stuList, classList].map(({ value: rows, load }) => rows.value && load())))
  /** What each step is made from. */
  const source = computed(() => [teachList, stuList, classList, teachList][steps.curIndex])

  const found = <Row>(rows: Row[] | undefined, field: keyof Row & string, step: number) =>
    rows && searches[step] ? seachName(rows, field, searches[step]) : rows
  const teachers = computed(() => found(teachList.value.value, 'name', 0))
  const students = computed(() => found(stuList.value.value, 'label', 1))
  const classes = computed(() => found(classList.value.value, 'className', 2))
  // Kept apart from the searched receivers, so that endHandover still accepts a chosen teacher
  // whom the search text hides.
  const others = computed(() =>
    teachList.value.value
      ?.filter(({ id, state }) => !isSame(id, teachId.value) && !state?.includes('已离职'))
      .map((row) => ({ ...row, label: labelOf(row.name, row.aliasname) })),
  )
  const receivers = computed(() => found(others.value, 'label', 3))
  // Ticking all works on the rows that the search leaves, not on the whole list.
  const studentTicks = useTicks(() => students.value, 'stuId')
  const classTicks = useTicks(() => classes.value, 'classId')
  const about = computed(() => {
    if (steps.curIndex === 0) return
    const teacher = teachList.value.value?.find(({ id }) => isSame(id, teachId.value))
    const [studentCount, classCount] = [studentTicks, classTicks].map(({ ids }) => ids.length)
    return teacher ? [`${teacher.name}：交出学员${studentCount}名，班级${classCount}个`] : []
  })

  // startWith clears no ticks itself. These watchers drop the ids that the new rows lack; without
  // them, students ticked for one teacher could be sent with the next.
  watch(stuList.value, studentTicks.keepOnly)
  watch(classList.value, classTicks.keepOnly)

  function startWith(id: Id) {
    teachId.value = id
    handoverTeachId.value = ''
    stuList.value.value = classList.value.value = undefined
    // The teacher search at index 0 stays, since the teacher list does not depend on who was
    // chosen.
    searches.fill('', 1)
  }

  async function chooseTeacher(id: Id) {
    // Choosing the same teacher again must not reach startWith, which would throw the lists and
    // the ticks away.
    if (isSame(id, teachId.value)) return steps.jumpStep(1)
    startWith(id)
    steps.next(0)
    await stuList.load()
  }

  async function next() {
    steps.jumpStep(steps.curIndex + 1)
    const { value: rows, load } = source.value
    if (!rows.value) await load()
  }

  async function endHandover() {
    if (!studentTicks.ids.length && !classTicks.ids.length) return showAlert('您没有选择任何需要交接的学员和班级！')
    // The id is looked up among the present candidates, so a receiver whom a reloaded list shows
    // as having left counts as not chosen.
    if (!others.value?.some(({ id }) => isSame(id, handoverTeachId.value))) return showAlert('请选择接收老师')
    const between = { teachId: teachId.value, handoverTeachId: handoverTeachId.value }
    await failsAs(
      '交接失败！',
      change('/admin/handoverTeach', { orgId, ...between, stusId: studentTicks.ids, classsId: classTicks.ids }),
    )
    // Any answer but 继续交接 leaves the screen.
    if ((await checkAlert('交接成功，请选择您要进行的操作', '返回', '继续交接')) !== '继续交接') return leave()
    startWith('')
    searches[0] = ''
    Object.assign(steps, { curIndex: 0, completeStep: [] })
    await teachList.load()
  }

  if (inputs.teachId) chooseTeacher(inputs.teachId)

  return {
    steps,
    searches,
    about,
    teachId,
    handoverTeachId,
    teachers,
    students,
    classes,
    receivers,
    studentTicks,
    classTicks,
    chooseTeacher,
    next,
    endHandover,
    leave,
    hasFailed: computed(() => source.value.hasFailed.value),
    load: () => source.value.load(),
  }
}
