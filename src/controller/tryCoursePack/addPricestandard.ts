import { watch } from 'vue'
import { back } from '@/app/history'
import { confirmAlert, shortToast, showAlert } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ClassPriceStand, PricePack, TryCoursePack } from '@/records/classPriceStand'
import type { Id } from '@/records/id'
import { pricestandard } from '@/service/handOver/bags'
import { pickField, take } from '@/service/handOver/handOver'
import { data } from '@/service/handOver/scratchPad'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { deepClone } from '@/service/values/utilities'

type Pack = TryCoursePack | PricePack

const newStandard = (): ClassPriceStand => ({
  name: '',
  isEnable: true,
  singleTryCoursePrice: '',
  unitPriceStandard: '',
  tryCoursePack: [],
  pricePack: [],
  remarks: '',
})

const newTryPack = (): TryCoursePack => ({
  firstAdd: true,
  name: '',
  classhourNum: '',
  validTime: '无期限',
  price: '',
  remarks: '',
})

const newPricePack = (): PricePack => ({
  firstAdd: true,
  name: '',
  buyNum: '',
  giveNum: '',
  validTime: '无期限',
  originalPrice: '',
  price: '',
  leaveNum: '不限次数',
  stuPayLimit: '不限',
  hasMaterialCost: true,
  hasSee: true,
  remarks: '',
})

/** Creates or changes a course's fee standard. Its packs are edited on screens of their own, and saved with it. */
export function addPricestandardCtrl() {
  const { editPriceId, canDel } = pricestandard
  const { jiaowu, tryCourseInfo } = data
  /** Another screen waits for the new standard. Once this one is left, nobody does. */
  const isAwaited = take(jiaowu, 'addSpendId') === 'addSpend'

  const {
    value: form,
    hasFailed,
    load,
  } = useLoaded(
    async () =>
      editPriceId
        ? req<ClassPriceStand>('/pricestandard/getPricestandard', { priceStandardId: editPriceId })
        : newStandard(),
    { fillsForm: true },
  )
  const { remember, isChanged, cancel } = useUnsavedGuard(() => form.value)
  // A new standard counts as changed from the start.
  if (editPriceId) watch(form, remember, { flush: 'sync' })

  function enable(isEnable: boolean) {
    if (!isEnable && form.value!.isOpenCourse) return showAlert('该收费标准尚有开课中的课程，不可关闭！')
    form.value!.isEnable = isEnable
  }

  /** A copy is edited, which takes the pack's place only once it is confirmed. */
  async function edit<Edited extends Pack>(
    packs: Edited[],
    pack: Edited,
    open: (copy: Edited) => Promise<Edited | null | undefined>,
  ) {
    tryCourseInfo.noRepeatName = packs.map(({ name }) => name).filter((name) => name !== pack.name)
    tryCourseInfo.isStandardChanged = isChanged()
    const edited = await open(deepClone(pack))
    if (!edited) return
    if (edited.firstAdd) edited.firstAdd = false
    const position = packs.indexOf(pack)
    packs.splice(position < 0 ? packs.length : position, 1, edited)
  }

  const openTryPack = (pack: TryCoursePack) =>
    edit(form.value!.tryCoursePack, pack, (copy) => pickField('addTryCoursePack', tryCourseInfo, 'tryCoursePack', copy))

  /** A combined pack applies to several standards, so its own must be there already. */
  async function addTryPack() {
    const kind = editPriceId ? await chooseOption('试课包', ['单一试课包', '组合试课包']) : '单一试课包'
    if (kind) await openTryPack(kind === '组合试课包' ? { ...newTryPack(), combo: [] } : newTryPack())
  }

  function openPricePack(pack: PricePack) {
    tryCourseInfo.unitPriceStandard = form.value!.unitPriceStandard || 0
    return edit(form.value!.pricePack, pack, (copy) => pickField('addPricePack', tryCourseInfo, 'pricePack', copy))
  }

  function findProblem(): string | undefined {
    const { name, singleTryCoursePrice, unitPriceStandard, pricePack } = form.value!
    if (!name) return '请填写收费标准名称！'
    if (!singleTryCoursePrice) return '请填写单次试课金额！'
    if (!unitPriceStandard || unitPriceStandard === '0') return '请填写单价标准！'
    if (pricePack.every(({ type }) => type === '删除')) return '请添加至少一个价格套餐！'
    if (!isChanged()) return '请修改后在进行保存！'
  }

  async function save() {
    const problem = findProblem()
    if (problem) return showAlert(problem)
    const path = editPriceId ? '/pricestandard/setPricestandard' : '/pricestandard/addPricestandard'
    const saved = await req<{ id: Id } | false | null>(path, { ...form.value, orgId: getLogin.orgId })
    if (!saved) return showAlert('保存未成功，请稍后再试。')
    if (isAwaited) jiaowu.addSpendId = saved.id
    back()
    shortToast('保存成功')
  }

  async function remove() {
    const question =
      '您确定要删除该收费标准吗？\n一旦删除，对应的试课费用、价格套餐也将一起删除，无法恢复。其中组合试课包在其他收费标准中也将一并删除，无法恢复。'
    if (!(await confirmAlert(question))) return
    await req('/pricestandard/deleteStand', { idList: [editPriceId], type: '课程收费标准' })
    back()
    shortToast('删除成功')
  }

  return {
    form,
    hasFailed,
    load,
    isNew: !editPriceId,
    canDel,
    enable,
    addTryPack,
    openTryPack,
    addPricePack: () => openPricePack(newPricePack()),
    openPricePack,
    save,
    cancel,
    remove,
  }
}
