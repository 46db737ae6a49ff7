/*
 * Pairs students with trial charges for one given class hour and sends all the pairs in a single
 * request. Tapping a student makes him `curEnroll` and looks up his charges, which leads either to
 * the list of charges or straight to buying a pack; both ways end in `choose`, which stores the
 * pair in `chosen`. `choose` and `selectTryCoursePack` take `curEnroll` as set, so `selectStu` has
 * to run before them. Charges stay in `chargeLists` until a reload.
 */
import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLessonToJoin } from '@/component/classes/useLessonToJoin'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { Id } from '@/records/id'
import type { BookableStudent, TrialChargeRow } from '@/records/trial'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { sendChosen } from '@/service/students/refuseGone'
import { isSame } from '@/service/text/listHelpers'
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
  // A Map tells 7 from '7', so ids are turned into text before they serve as keys.
  const keyOf = ({ enrollId }: { enrollId: Id }) => String(enrollId)
  const chosen = reactive(new Map<string, { student: BookableStudent; charge: TrialChargeRow }>())
  const chargeLists = reactive(new Map<string, TrialChargeRow[]>())
  /** The student who was tapped last. */
  const curEnroll = shallowRef<BookableStudent>()
  const charges = computed(() => (curEnroll.value && chargeLists.get(keyOf(curEnroll.value))) ?? [])
  const isChoosingCharge = ref(false)
  const isLooking = ref(false)

  const { value, hasFailed, load } = useLoaded(async () => {
    const { stuList } = await req('/enroll/getOrderTryCourseStu', { orgId, classhourId })
    return stuList
  })
  useReload(() => chargeLists.clear())
  // Who has been booked is no longer listed.
  watch(value, (listed) => {
    // While `listed` is undefined nobody counts as listed, so all choices go. A Map may lose
    // entries while its keys are walked.
    for (const key of chosen.keys()) if (!listed?.some((row) => keyOf(row) === key)) chosen.delete(key)
  })
  const searched = ({ stuName, stuAliasname }: BookableStudent) => `${stuName} / ${stuAliasname}`
  const rows = computed(() => value.value && seachName(value.value, searched, search.value))

  const choose = (charge: TrialChargeRow) => chosen.set(keyOf(curEnroll.value!), { student: curEnroll.value!, charge })

  const packChoice = usePackChoice((charge, purchase) => {
    if (!charge) return
    // The new charge goes in front of those already known, so a later tap on the student finds it
    // without asking the server.
    chargeLists.set(keyOf(purchase), [charge, ...charges.value])
    choose(charge)
  })

  function selectTryCoursePack() {
    isChoosingCharge.value = false
    const { enrollId } = curEnroll.value!
    // The second part is skipped: '2026/12/19 周六 09:00-10:00' gives the date and '09:00-10:00'.
    // Without a third part the duration is empty.
    const [classDate, , timeDuration = ''] = lesson.time.split(' ')
    const hours = [{ classhourId, className, classDate, timeDuration }]
    return packChoice.open({ type: '教务/教学预约试课新建费用', enrollId, hours })
  }

  async function selectStu(student: BookableStudent) {
    // A second tap takes the student out; `delete` answers true only if he was in.
    if (chosen.delete(keyOf(student))) return
    const known = chargeLists.get(keyOf(student))
    const list = known ?? (await chargesFor(student.enrollId, [classhourId]))
    chargeLists.set(keyOf(student), list)
    curEnroll.value = student
    // At the first look, a list without a usable charge leads straight to buying. Once the list is
    // known, a single charge, even an unusable one, is enough to open it.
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
    const tryList = [...chosen.values()].map(({ student: { enrollId }, charge }) => ({
      id: enrollId,
      enrollId,
      tryCourseChargeId: charge.id,
    }))
    // If this rejects, nothing is sent and `chosen` stays as it is.
    await checkTime()
    await sendChosen(change('/enrollaudition/orderTryCourseStus', { orgId, classhourId, tryList }), {
      what: '试课费用',
      students: [...chosen.values()].map(({ student }) => student),
      async isOffered(student) {
        const { charge } = chosen.get(keyOf(student))!
        // Asks the server again, since the cached list may be older than a colleague's change to
        // the charge.
        const offered = await chargesFor(student.enrollId, [classhourId])
        return offered.some((each) => isSame(each.id, charge.id) && isUsable(each))
      },
      takeOut: (student) => chosen.delete(keyOf(student)),
    })
    await finish()
  }

  return {
    about,
    search,
    rows,
    hasFailed,
    load,
    isChosen: (row: BookableStudent) => chosen.has(keyOf(row)),
    chosen,
    curEnroll,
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
