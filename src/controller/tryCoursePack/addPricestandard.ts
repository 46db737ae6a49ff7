/*
 * Holds the whole fee standard in one form and saves it in a single request together with its
 * packs. Each pack is edited on its own screen, which returns an edited copy that edit puts into
 * the form's list; nothing is stored by that. A save runs the checks, then follow, then store, and
 * finally answers the opener with the standard's id. Deleted packs stay in the list with their
 * type, since the service learns of a deletion only from that mark.
 */
import { leaveScreen } from '@/app/backButton'
import { ask, useScreen } from '@/app/history'
import { confirmAlert, shortToast, showAlert } from '@/app/prompts'
import { countOrEmpty } from '@/app/values'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ClassPriceStand, PricePack, TryCoursePack } from '@/records/classPriceStand'
import type { Id } from '@/records/id'
import type { PackSetting } from '@/screens/feeStandards'
import { wrongAmount } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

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

/**
 * The firstAdd mark makes the pack's editor treat it as new; edit clears it once the pack is
 * confirmed.
 */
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

/** A new pack that has its id by now was stored by a save whose reply was lost. */
const markOf = ({ id, type }: Pack) => (id && type === '新增' ? '修改' : type)

/** Creates or changes a standard with its packs, whose counts are held as they were typed; gives its id. */
async function store({ tryCoursePack, pricePack, ...standard }: ClassPriceStand, id?: Id) {
  // Counts are converted only in this copy, so the form keeps them as typed if the request fails.
  // A pack marked '新增' that has an id goes out as '修改', which keeps a repeated save from adding it
  // twice.
  const fields = {
    ...standard,
    orgId: getLogin.orgId,
    tryCoursePack: tryCoursePack.map((pack) => ({
      ...pack,
      type: markOf(pack),
      classhourNum: countOrEmpty(pack.classhourNum),
    })),
    pricePack: pricePack.map((pack) => ({
      ...pack,
      type: markOf(pack),
      buyNum: countOrEmpty(pack.buyNum),
      giveNum: countOrEmpty(pack.giveNum),
    })),
  }
  // The id decides between creating and changing, and only a creation takes its id from the reply.
  if (!id) return (await change('/pricestandard/addPricestandard', fields)).id
  await change('/pricestandard/setPricestandard', { ...fields, id })
  return id
}

/** Creates or changes a course's fee standard. Its packs are edited on screens of their own, and saved with it. */
export function addPricestandardCtrl() {
  const { inputs, answer, finish } = useScreen('addPricestandard')
  const { editPriceId, canDel, priceStandList } = inputs

  // The fields under together are merged as one unit: if a user changes a pack's price while a
  // colleague changes its hours, the user's price keeps the user's hours. The functions below
  // assert form.value, so they may be called only once the record is there.
  const {
    form,
    hasFailed,
    load,
    isChanged: isEdited,
    follow,
  } = useRecordForm(
    async () =>
      editPriceId ? req('/pricestandard/getPricestandard', { priceStandardId: editPriceId }) : newStandard(),
    // What a pack holds, and what that costs.
    {
      together: [['buyNum', 'originalPrice', 'classhourNum', 'combo', 'delCombo', 'price']],
      texts: ({ remarks }) => ({ 规则说明: remarks }),
    },
  )
  // A new standard counts as changed from the start, so leaving it asks even when nothing was
  // typed, and the '请修改' refusal can meet stored standards only.
  const isChanged = () => !editPriceId || isEdited()
  useChangesGuard(isChanged)

  // Only switching off is refused while a course is running; switching on is possible at any time.
  function enable(isEnable: boolean) {
    if (!isEnable && form.value!.isOpenCourse) return showAlert('该收费标准尚有开课中的课程，不可关闭！')
    form.value!.isEnable = isEnable
  }

  /** What was edited takes the pack's place only once it is confirmed. */
  async function edit<Edited extends Pack>(
    packs: Edited[],
    pack: Edited,
    open: (setting: PackSetting) => Promise<Edited | undefined>,
  ) {
    // The pack's own name is taken out so that it can be kept. Packs marked as deleted still
    // contribute theirs, so such a name can't be reused before the save.
    const edited = await open({
      noRepeatName: packs.map(({ name }) => name).filter((name) => name !== pack.name),
      editPriceId,
      priceStandList,
      unitPriceStandard: form.value!.unitPriceStandard || 0,
      isStandardChanged: isChanged(),
    })
    // Without an answer the list stays as it was.
    if (!edited) return
    if (edited.firstAdd) edited.firstAdd = false
    // The pack is looked up by identity, not by id, as an unsaved one has none. A new pack isn't
    // in the list and gives -1, so with two packs there it is inserted at position 2, the end; a
    // known one is replaced where it stands.
    const position = packs.indexOf(pack)
    packs.splice(position < 0 ? packs.length : position, 1, edited)
  }

  const openTryPack = (pack: TryCoursePack) =>
    edit(form.value!.tryCoursePack, pack, (setting) => ask('addTryCoursePack', { ...setting, tryCoursePack: pack }))

  /** A combined pack applies to several standards, so its own must be there already. */
  async function addTryPack() {
    // A new standard has no id yet, so it gets a single pack without being asked. The empty combo
    // list is what makes a pack a combined one; closing the choice without picking opens nothing.
    const kind = editPriceId ? await chooseOption('试课包', ['单一试课包', '组合试课包']) : '单一试课包'
    if (kind) await openTryPack(kind === '组合试课包' ? { ...newTryPack(), combo: [] } : newTryPack())
  }

  const openPricePack = (pack: PricePack) =>
    edit(form.value!.pricePack, pack, (setting) => ask('addPricePack', { ...setting, pricePack: pack }))

  function findProblem(): string | undefined {
    const { name, singleTryCoursePrice, unitPriceStandard, pricePack } = form.value!
    if (!name) return '请填写收费标准名称！'
    if (!singleTryCoursePrice) return '请填写单次试课金额！'
    if (!unitPriceStandard || unitPriceStandard === '0') return '请填写单价标准！'
    // This holds for an empty list too, so having no packs and having only deleted ones are
    // refused alike.
    if (pricePack.every(({ type }) => type === '删除')) return '请添加至少一个价格套餐！'
    if (!isChanged()) return '请修改后在进行保存！'
    return wrongAmount('单次试课金额', singleTryCoursePrice) ?? wrongAmount('单价标准', unitPriceStandard)
  }

  async function save() {
    const problem = findProblem()
    if (problem) return showAlert(problem)
    // Runs after the checks and before anything is sent; a falsy result ends the save with the
    // form still open.
    if (!(await follow())) return
    // The id comes from the inputs, not from the loaded form, whose reply may lack it; without an
    // id the standard would be created a second time.
    const id = await store(form.value!, editPriceId)
    await answer(id)
    shortToast('保存成功')
  }

  async function remove() {
    const question =
      '\n您确定要删除该收费标准吗？\n一旦删除，对应的试课费用、价格套餐也将一起删除，无法恢复。其中组合试课包在其他收费标准中也将一并删除，无法恢复。'
    // Takes the name from the form, so it is shown as currently typed.
    if (!(await confirmAlert(form.value!.name + question))) return
    await change('/pricestandard/deleteStand', { idList: [editPriceId!], type: '课程收费标准' })
    await finish()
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
    cancel: leaveScreen,
    remove,
  }
}
