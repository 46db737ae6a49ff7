import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLessonToJoin } from '@/component/classes/useLessonToJoin'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { Id } from '@/records/id'
import type { BookableStudent, TrialChargeRow } from '@/records/trial'
import { announce } from '@/service/remote/announcements'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { seachName } from '@/service/text/searchRows'
import { isUsable, mayChoose } from './trials/checks'
import { chargesFor } from './trials/requests'
import { usePackChoice } from './trials/usePackChoice'

/** Books several students into one class hour, each from a trial charge of his own. */
export function moreStuOrderTryCoursePackCtrl() {
  const { inputs, finish } = useScreen('moreStuOrderTryCoursePack')
  const { classhourId, classId, className, place } = inputs
  const lesson = reactive({ classhourId, classId, className, time: inputs.time })
  const { about, checkTime } = useLessonToJoin(lesson, place)
  const { orgId } = getLogin
  const search = ref('')
  const chosen = reactive(new Map<Id, { student: BookableStudent; charge: TrialChargeRow }>())
  const chargeLists = reactive(new Map<Id, TrialChargeRow[]>())
  /** The student who was tapped last. */
  const curEnroll = shallowRef<BookableStudent>()
  const charges = computed(() => (curEnroll.value && chargeLists.get(curEnroll.value.enrollId)) ?? [])
  const isChoosingCharge = ref(false)
  const isLooking = ref(false)

  const { value, hasFailed, load } = useLoaded(async () => {
    const { stuList } = await req('/enroll/getOrderTryCourseStu', { orgId, classhourId })
    return stuList
  })
  useReload(() => chargeLists.clear())
  // Who has been booked is no longer listed.
  watch(value, (listed) => {
    for (const id of chosen.keys()) if (!listed?.some(({ enrollId }) => enrollId === id)) chosen.delete(id)
  })
  const searched = ({ stuName, stuAliasname }: BookableStudent) => `${stuName} / ${stuAliasname}`
  const rows = computed(() => value.value && seachName(value.value, searched, search.value))

  const choose = (charge: TrialChargeRow) =>
    chosen.set(curEnroll.value!.enrollId, { student: curEnroll.value!, charge })

  const packChoice = usePackChoice((charge, { enrollId }) => {
    if (!charge) return
    chargeLists.set(enrollId, [charge, ...charges.value])
    choose(charge)
  })

  function selectTryCoursePack() {
    isChoosingCharge.value = false
    const { enrollId } = curEnroll.value!
    const [classDate, , timeDuration] = lesson.time.split(' ')
    const hours = [{ classhourId, className, classDate, timeDuration }]
    return packChoice.open({ type: '教务/教学预约试课新建费用', enrollId, hours })
  }

  async function selectStu(student: BookableStudent) {
    const { enrollId } = student
    if (chosen.delete(enrollId)) return
    const known = chargeLists.get(enrollId)
    const list = known ?? (await chargesFor(enrollId, [classhourId]))
    chargeLists.set(enrollId, list)
    curEnroll.value = student
    isChoosingCharge.value = known ? known.length > 0 : list.some(isUsable)
    if (!isChoosingCharge.value) await selectTryCoursePack()
  }

  async function selectTryCourseCharge(charge: TrialChargeRow) {
    if (!(await mayChoose(charge))) return
    isChoosingCharge.value = false
    choose(charge)
  }

  function clearStu() {
    chosen.clear()
    isLooking.value = false
  }

  async function okOrderCourse() {
    isLooking.value = false
    if (!chosen.size) return showAlert('您至少要选择一个预约试课学员！')
    const tryList = [...chosen].map(([id, { charge }]) => ({ id, enrollId: id, tryCourseChargeId: charge.id }))
    await checkTime()
    await change('/enrollaudition/orderTryCourseStus', { orgId, classhourId, tryList })
    announce('attendance')
    await finish()
  }

  return {
    about,
    search,
    rows,
    hasFailed,
    load,
    chosen,
    charges,
    isChoosingCharge,
    isLooking,
    packChoice,
    selectStu,
    selectTryCourseCharge,
    selectTryCoursePack,
    clearStu,
    okOrderCourse,
  }
}
