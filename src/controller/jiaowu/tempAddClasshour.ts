/*
 * Holds the state and actions for adding students to one class hour, each paired with a charge.
 * Picking a class hour empties the selection, the search text and the list, then loads the
 * students for that hour; the search text narrows what is shown. Saving turns the chosen pairs
 * into ids and sends them once the time check has passed. The requests share `target`, which says
 * what class and class hour they are about.
 */
import { computed, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseCharge } from '@/component/fees/chooseCharge'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ChargeChoice } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { ExtraStudent } from '@/records/transfer'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { seachName } from '@/service/text/searchRows'
import { useSelection } from './guests/selection'
import { submit } from './guests/submit'
import { useTargetHour } from './guests/targetHour'

const searchNameOf = ({ stuAliasname, stuName, couNames, classNames }: ExtraStudent) =>
  [stuAliasname, stuName, ...couNames, ...classNames].join('|')

/** Puts students into one class hour as an extra lesson, each with the charge that pays for it. */
export function tempAddClasshourCtrl() {
  const { inputs, finish } = useScreen('tempAddClasshour')
  const { orgId } = getLogin
  const text = ref('')

  const { target, checkTime, ...frame } = useTargetHour('加课', inputs, { onClasshour })
  // A function, not a constant, so that a request carries the class hour that `target` holds when
  // it is sent.
  const hour = (): Record<'orgId' | 'classId' | 'classhourId', Id> => ({
    orgId,
    classId: target.classId,
    classhourId: target.classhourId,
  })

  const {
    value: stuList,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { stuList } = await req('/jiaowu/getTempAddClasshourStu', hour())
      return stuList
    },
    { isLater: true },
  )
  const showStuList = computed(() => stuList.value && seachName(stuList.value, searchNameOf, text.value))

  const selection = useSelection<ExtraStudent, ChargeChoice>(
    async ({ enrollId }) => {
      const { courseId } = target
      // A reply without the list counts as a student without charges.
      const { getStuChargeList = [] } = await req('/enroll/getStuCharge', { orgId, courseId, enrollId })
      return getStuChargeList
    },
    chooseCharge,
    { what: '费用', idOf: ({ chargeId }) => chargeId },
  )

  // Whom a colleague has put into the class hour meanwhile can't be sent.
  watch(stuList, (rows) => rows && selection.keep(rows))

  function onClasshour(): Promise<void> {
    // Old choices and rows belong to the class hour just left, so they go before the new load
    // starts.
    selection.clear()
    text.value = ''
    stuList.value = undefined
    return load()
  }

  function save() {
    const stuList = selection.chosen.value.map(({ student, choice }) => ({
      enrollId: student.enrollId,
      chargeId: choice.chargeId,
    }))
    if (!stuList.length) return showAlert('请选择加课学员')
    const send = async () => {
      // If the time check rejects, the change is never sent.
      await checkTime()
      await selection.send(change('/jiaowu/tempAddClasshour', { ...hour(), stuList }))
    }
    return submit('加课', selection.chosen.value, send, finish)
  }

  return { ...frame, text, showStuList, hasFailed, load, selection, save }
}
