/*
 * Drives the fee standard's editor through the app, by labels and prompts, and then compares what
 * was sent or stored. openEditor starts each test on a blank screen and opens the editor over it,
 * so returning to 'blank' shows that the editor has closed. Tests that need a stored standard edit
 * the one put into the store beforehand, and can alter it there while the form is open to play a
 * colleague.
 */
import { expect, test } from 'vitest'
import type { PricePack, PriceStandard } from '#service/records'
import { openApp } from '../../../test/app/openApp'
import { termPack } from '../../../test/schools/builders'

const termFee: PricePack = { ...termPack, id: 91, giveNum: 0 }
/**
 * It differs from the first pack in its validity, so '1年' on the screen shows whether this one is
 * still listed.
 */
const yearFee = { ...termFee, id: 92, name: '年费', validTime: '1年' }

/** Opens the editor over another screen: for a new standard, or for a stored one with two packs. */
async function openEditor({ isStored = false, isInUse = false } = {}) {
  let standard!: PriceStandard
  const app = await openApp('blank', {
    as: 'headmaster',
    prepare({ store }) {
      const orgId = [...store.orgs][0].id
      standard = store.priceStandards.add({
        orgId,
        name: '美术标准',
        isEnable: true,
        singleTryCoursePrice: '50',
        unitPriceStandard: '100',
        pricePack: [termFee, yearFee],
        remarks: '',
      })
      // The course refers to the standard through spendId, which is what makes the standard count
      // as in use.
      if (isInUse) store.courses.add({ orgId, name: '素描课', spendId: standard.id, isCourse: true } as any)
    },
  })
  // canDel is passed in by the opener, so it has to agree here with whether a course was added.
  const open = () => app.ask('addPricestandard', isStored ? { editPriceId: standard.id, canDel: !isInUse } : {})
  // The first opening is kept as asked, whose answer is read only after the editor has closed;
  // open can be called again for a further, separate visit.
  return { ...app, standard, open, asked: await open() }
}

/** Reads what a prompt says, and closes it. */
async function told(app: Awaited<ReturnType<typeof openEditor>>, text: string) {
  expect(app.text()).toContain(text)
  await app.tap('确定')
}

test('a new standard is complete when it is saved, and whoever waits for it gets its id', async () => {
  const app = await openEditor()
  await app.tap('保存')
  await told(app, '请填写收费标准名称！')
  await app.type('名称', '舞蹈标准')
  await app.tap('保存')
  await told(app, '请填写单次试课金额！')
  await app.type('单次试课（元/课时）', '30')
  // A unit price of '0' is refused just like an empty one.
  await app.type('单价标准（元/课时）', '0')
  await app.tap('保存')
  await told(app, '请填写单价标准！')
  await app.type('单价标准（元/课时）', '100')
  await app.tap('保存')
  await told(app, '请添加至少一个价格套餐！')

  await app.tap('添加价格套餐')
  await app.type('名称', '期费')
  await app.type('购买课时（选填，次）', '12')
  // The price was never typed: it follows from 12 hours at the unit price of 100, entered on the
  // standard but not saved yet.
  expect(app.text()).toContain('展示原价（元） 1200')
  await app.type('优惠后价格（元）', '1300')
  await app.tap('确定')
  await told(app, '优惠后价格不可大于原价！')
  await app.type('优惠后价格（元）', '1000')
  await app.tap('确定')
  // 12 bought and 0 free hours, though the free hours were left empty.
  expect(app.text()).toContain('12（12+0）课时 | 无期限 | 不限次数')

  await app.tap('保存')
  expect(app.screen()).toBe('blank')
  // The answer is the id under which the service stored the standard, so the lookup fails if the
  // opener was given anything else.
  const saved = app.service.store.priceStandards.get(app.asked.answer)
  expect(saved).toMatchObject({ name: '舞蹈标准', pricePack: [{ name: '期费', price: '1000.00' }] })
})

test('a standard that is left unsaved leaves nobody waiting for a later one', async () => {
  const app = await openEditor({ isStored: true })
  await app.tap('取消')
  expect(app.screen()).toBe('blank')
  await app.open()
  await app.type('名称', '少儿美术标准')
  await app.tap('保存')
  expect(app.standard.name).toBe('少儿美术标准')
  // The second visit saved the standard, yet the first one still has no answer.
  expect(app.asked).toEqual({ hasLeft: true, answer: undefined })
})

test('even an untouched new standard asks before it is left', async () => {
  const app = await openEditor()
  await app.back()
  expect(app.text()).toContain('信息尚未保存，确认返回吗？')
  await app.tap('确定')
  expect(app.screen()).toBe('blank')
})

test('packs are sent with what became of them; one whose editor is cancelled stays as it was', async () => {
  const app = await openEditor({ isStored: true })
  await app.tap('保存')
  await told(app, '请修改后在进行保存！')

  await app.tap('期费')
  await app.type('名称', '季费')
  await app.type('优惠后价格（元）', '1')
  await app.back()
  await told(app, '信息尚未保存，确认返回吗？')
  // Leaving the pack's editor drops both the new name and the new price, because only a copy was
  // edited.
  expect(app.text()).toContain('期费')
  expect(app.text()).not.toContain('季费')
  // Confirming a pack without having touched it leaves the standard unchanged, so the save below
  // is still refused.
  await app.tap('期费')
  await app.tap('确定')
  await app.tap('保存')
  await told(app, '请修改后在进行保存！')

  await app.tap('期费')
  await app.type('优惠后价格（元）', '900')
  await app.tap('确定')
  await app.tap('年费')
  await app.tap('删除价格套餐')
  await app.tap('确定')
  await app.tap('添加价格套餐')
  // The deleted 年费 is still held by the form until the save, so its name remains taken.
  await app.type('名称', '年费')
  await app.type('购买课时（选填，次）', '40')
  await app.type('优惠后价格（元）', '3000')
  await app.tap('确定')
  await told(app, '价格套餐名称重复，请修改！')
  await app.type('名称', '两年费')
  await app.tap('确定')
  expect(app.text()).not.toContain('1年')

  await app.tap('保存')
  // The deleted pack is sent along with its mark instead of being left out. Typed counts become
  // numbers, '40' to 40, while an empty one stays ''.
  expect(app.sent('/pricestandard/setPricestandard')[0].pricePack).toMatchObject([
    { id: 91, type: '修改' },
    { id: 92, type: '删除' },
    { name: '两年费', buyNum: 40, giveNum: '', type: '新增', firstAdd: false },
  ])
  expect(app.standard.pricePack).toMatchObject([
    { id: 91, name: '期费', price: '900.00' },
    { name: '两年费', price: '3000.00' },
  ])
})

test("a pack that was given another price isn't sold with the class hours of a colleague's", async () => {
  const app = await openEditor({ isStored: true })
  // A colleague's change arrives after the editor has loaded: 40 hours for 3600, other leave
  // terms, and 年费 gone.
  app.standard.pricePack = [{ ...termFee, buyNum: 40, originalPrice: '4000.00', price: '3600.00', leaveNum: '5' }]
  await app.tap('期费')
  await app.type('优惠后价格（元）', '900')
  await app.tap('确定')
  await app.tap('保存')
  // Price and hours are kept as one group, so the edited 900 brings its own 12 hours with it
  // instead of taking the 40. The leave terms lie outside that group and are the colleague's. The
  // array lengths must match as well, so 年费 may not come back.
  expect(app.standard.pricePack).toMatchObject([{ buyNum: 12, price: '900.00', leaveNum: '5' }])
})

test('a standard whose key has another name in the reply is changed, not created anew', async () => {
  const app = await openEditor({ isStored: true })
  await app.tap('取消')
  const { answer } = app.service
  app.service.answer = async (path, ...rest) => {
    const reply: any = await answer.call(app.service, path, ...rest)
    // The loaded form now has no id, so only the id the editor was opened with can tell a change
    // from a creation.
    if (path === '/pricestandard/getPricestandard') delete reply.body.id
    return reply
  }
  await app.open()
  await app.type('名称', '少儿美术标准')
  await app.tap('保存')
  expect(app.standard.name).toBe('少儿美术标准')
})

test('a standard with a running course can neither be closed nor deleted', async () => {
  const app = await openEditor({ isStored: true, isInUse: true })
  await app.tap('启用')
  await told(app, '该收费标准尚有开课中的课程，不可关闭！')
  // The switch has to stay on after the refusal, not just show the message.
  expect(app.find('启用').getAttribute('aria-checked')).toBe('true')
  await app.tap('删除收费标准')
  // The standard came with canDel false, so tapping must not even bring up the question.
  expect(app.text()).not.toContain('您确定要删除该收费标准吗？')
})

test('a standard that could not be loaded is asked for again', async () => {
  const app = await openEditor({ isStored: true })
  await app.tap('取消')
  // The next load fails once; the retry then gets through.
  app.service.cutNext('/pricestandard/getPricestandard')
  await app.open()
  await app.tap('重试')
  expect(app.text()).toContain('美术标准')
})

test('a refused save keeps what was typed; an unused standard is deleted with its packs', async () => {
  const app = await openEditor({ isStored: true })
  await app.type('名称', '新美术标准')
  app.service.refuseNext('/pricestandard/setPricestandard', '没有权限')
  await app.tap('保存')
  await told(app, '没有权限')
  // The refusal leaves the editor open with its form, so the user can try again without typing
  // anew.
  expect(app.text()).toContain('新美术标准')

  await app.tap('删除收费标准')
  // The question names the standard as typed, though that name was never stored.
  await told(app, '新美术标准 您确定要删除该收费标准吗？')
  expect(app.screen()).toBe('blank')
  expect(app.service.store.priceStandards.get(app.standard.id)).toBeUndefined()
})
