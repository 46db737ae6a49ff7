import { computed, ref, watch } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseCharge } from '@/component/fees/chooseCharge'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ChargeChoice } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { ExtraStudent } from '@/records/transfer'
import { getLogin } from '@/service/remote/environment'
import { change, Refusal, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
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

  const selection = useSelection<ExtraStudent, ChargeChoice>(async ({ enrollId }) => {
    const { getStuChargeList = [] } = await req('/enroll/getStuCharge', { orgId, courseId: target.courseId, enrollId })
    return getStuChargeList
  }, chooseCharge)

  // Whom a colleague has put into the class hour meanwhile can't be sent.
  watch(stuList, (rows) => rows && selection.keep(rows))

  function onClasshour(): Promise<void> {
    selection.clear()
    text.value = ''
    stuList.value = undefined
    return load()
  }

  /** After a refusal: whose charge was refunded or deleted meanwhile goes from the choice. */
  async function dropUnpaid() {
    const unpaid = await selection.renew((one, other) => isSame(one.chargeId, other.chargeId))
    const names = unpaid.map(({ stuName }) => stuName).join('、')
    if (names) throw new Refusal(`${names}的费用已不可用，现已取消选择，请重新选择。`, '', {})
  }

  async function send(stuList: ParamsOf<'/jiaowu/tempAddClasshour'>['stuList']) {
    await checkTime()
    try {
      await change('/jiaowu/tempAddClasshour', { ...hour(), stuList })
    } catch (error) {
      if (error instanceof Refusal) await dropUnpaid()
      throw error
    }
  }

  function save() {
    const stuList = selection.chosen.value.map(({ student, choice }) => ({
      enrollId: student.enrollId,
      chargeId: choice.chargeId,
    }))
    if (!stuList.length) return showAlert('请选择加课学员')
    return submit('加课', () => send(stuList), finish)
  }

  return { ...frame, text, showStuList, hasFailed, load, selection, save }
}
