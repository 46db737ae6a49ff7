/*
 * Takes the course wizard through its three steps, basic data, fee standard and attendance rules,
 * in the running app. The tests follow a course until it is stored, listed and returned to the
 * opener, and look at what survives a refusal, a lost answer or a cancelled picker. Others cover
 * how one field changes another, such as the mode and the class size.
 */
import { expect, test } from 'vitest'
import { keptLists } from '@/service/classes/keptLists'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { aCourse, aStandard } from '../../../test/schools/builders'

/**
 * Starts at the fee step and stops short of saving, so that a test can break the save before it
 * taps the button.
 */
async function fillInStandard(app: Awaited<ReturnType<typeof openApp>>) {
  await app.tap('新增收费标准')
  await app.type('名称', '国画收费')
  await app.type('单次试课（元/课时）', '50')
  await app.type('单价标准（元/课时）', '100')
  await app.tap('添加')
  await app.type('名称', '一期')
  await app.type('购买课时（选填，次）', '12')
  await app.type('优惠后价格（元）', '1000')
  await app.tap('确定')
}

test('a course with a new fee standard comes into the list', async () => {
  const app = await openApp('blank', {
    as: 'headmaster',
    prepare: ({ store }) => aCourse(store, { name: '素描课' }),
  })
  await app.go('addCourse')
  // The list is emptied so that the new course is its only possible entry.
  keptLists.courseList = []
  await app.tap('其他选填项')
  // "0201" is read as the number 201 and refused, while 200 is accepted below. The last row still
  // has the duplicate name, so the lesson total must be reported even then.
  for (const [label, value, problem] of [
    ['课程名称', '', '请输入课程名称'],
    ['课程名称', '素描课', '课程名称重复，请重新输入。'],
    ['上课次数(选填)', '0201', '课时总数不能大于200'],
  ]) {
    await app.type(label, value)
    await app.tap('下一步')
    expect(app.text()).toContain(problem)
    await app.tap('确定')
  }
  await app.type('上课次数(选填)', '200')
  await app.type('课程名称', '国画启蒙')
  await app.tap('下一步')

  await fillInStandard(app)
  await app.tap('保存')

  expect(app.screen()).toBe('addCourse')
  await app.tap('完成并发布')
  // Publishing closes the wizard and leaves no trace of it in the history.
  expect(app.history()).toEqual(['blank'])
  expect(keptLists.courseList).toMatchObject([{ name: '国画启蒙', totalNum: 200, age: '3-12' }])
  const { store } = app.service
  const created = store.courses.find(({ name }) => name === '国画启蒙')!
  // Follows the id stored with the course to the standard, which proves that the newly made one
  // was taken.
  expect(store.priceStandards.get(created.spendId)!.name).toBe('国画收费')
})

test('a fee standard that was stored without an answer can be chosen once its editor is left', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('addCourse')
  await app.type('课程名称', '国画启蒙')
  await app.tap('下一步')
  await fillInStandard(app)
  // The standard is stored, but its answer gets lost. The second save therefore asks first, and
  // checking leads to the list of standards, where it is found. The way back passes the editor,
  // which still has its input and asks before it closes.
  app.service.loseNext('/pricestandard/addPricestandard')
  for (const step of ['保存', '确定', '保存', '先去核对']) await app.tap(step)
  expect([app.screen(), app.text().includes('国画收费')]).toEqual(['pricestandard', true])
  await app.back()
  expect([app.screen(), app.text().includes('国画收费')]).toEqual(['addPricestandard', true])
  await app.back()
  await app.tap('确定')
  expect(app.screen()).toBe('addCourse')
  expect(app.text()).toContain('国画收费')
})

test('a refused publication leaves the last step with all input', async () => {
  const app = await openApp('blank', { as: 'headmaster', prepare: ({ store }) => aStandard(store) })
  await app.go('addCourse')
  await app.type('课程名称', '国画启蒙')
  await app.tap('下一步')
  expect(
    app.find('测试收费标准').closest('[aria-checked]')!.getAttribute('aria-checked'),
    'nothing is chosen yet',
  ).toBe('false')
  await app.tap('测试收费标准')
  await app.tap('否')
  // Tries a plain refusal and a broken connection, as the two are reported differently. In both
  // cases the label of the attendance rule shows that the last step is still open.
  for (const refuse of [
    () => app.service.refuseNext('/jiaowu/createCourse', '服务繁忙'),
    () => app.service.cutNext('/jiaowu/createCourse'),
  ]) {
    refuse()
    await app.tap('完成并发布')
    expect(app.text()).toMatch(/服务繁忙|可能已经生效/)
    expect(app.text()).toContain('缺勤次数限制(超过限制计旷课)')
  }
  await app.tap('确定')
  await app.tap('完成并发布')
  // The "否" chosen before the failures must still be in the request that succeeds.
  expect(app.sent('/jiaowu/createCourse').at(-1)).toMatchObject({ name: '国画启蒙', isReduceHour: false })
  expect(app.history()).toEqual(['blank'])
})

test('the header leads back to done steps, and forward only with a name that can be used', async () => {
  const app = await openApp('addCourse', {
    as: 'headmaster',
    prepare({ store }) {
      aCourse(store, { name: '素描课' })
    },
  })
  await app.type('课程名称', '国画启蒙')
  // The header ignores a step that hasn't been reached, so the button of the first step remains.
  await app.tap('收费标准')
  expect(app.text(), 'not reached yet').toContain('下一步')
  await app.tap('下一步')
  await app.tap('测试收费标准')
  await app.tap('基本信息')
  await app.type('课程名称', '素描课')
  // The name is checked again on a jump forward, even though all steps were reached before.
  // Otherwise a name changed afterwards could slip past the check for duplicates.
  await app.tap('考勤规则')
  expect(app.text()).toContain('课程名称重复，请重新输入。')
  await app.tap('确定')
  await app.type('课程名称', '国画')
  await app.tap('考勤规则')
  expect(app.text()).toContain('完成并发布')
})

test('the mode sets the class size, and a limit that a rule does not offer goes with the rule', async () => {
  const app = await openApp('addCourse', { as: 'headmaster', prepare: ({ store }) => aStandard(store) })
  await app.tap('其他选填项')
  // Finds the input anew each time, so that its present value and state are read.
  const size = () => app.find('满班人数(选填)').closest('.van-cell')!.querySelector('input')!
  await app.tap('上课模式')
  await app.tap('一对一')
  // One-to-one fixes the size at 1 and locks the field; class teaching brings back 10 and unlocks
  // it.
  expect(size()).toMatchObject({ value: '1', disabled: true })
  await app.tap('上课模式')
  await app.tap('班级教学')
  expect(size()).toMatchObject({ value: '10', disabled: false })

  await app.type('课程名称', '国画启蒙')
  await app.tap('下一步')
  await app.tap('测试收费标准')
  await app.tap('请假顺延次数(超过限制计旷课)')
  await app.tap('不可顺延')
  await app.tap('确认')
  expect(app.text()).toContain('不可顺延')
  // "否" replaces the leave limit by an absence limit. The chosen "不可顺延" isn't offered there, so
  // the new limit must read as unlimited.
  await app.tap('否')
  expect(app.text()).toContain('缺勤次数限制(超过限制计旷课)不限次数')
})

test('a subject brings its picture, unless a photo was taken for the course', async () => {
  const app = await openApp('addCourse', { as: 'headmaster' })
  const logo = () => app.find('课程标志').closest('.van-cell')!.querySelector('img')!.src
  const chooseSubject = async (subject: string) => {
    await app.tap('所属科目')
    await app.tap(subject)
  }
  await chooseSubject('国画')
  expect(app.text()).toContain('素质教育 - 美术 - 国画')
  expect(logo()).toContain('ym-tcp')
  await app.tap('所属科目')
  await app.back()
  expect(app.text(), 'left without a choice').toContain('素质教育 - 美术 - 国画')

  // A picture from the album gives way to that of the next subject, but a photo just taken stays.
  // The album comes first, so the camera row starts from a subject's picture and its photo is seen
  // to replace it.
  for (const [source, next] of [
    ['从本地相册选择', '/yw.png'],
    ['拍照', 'works/0.jpg'],
  ]) {
    nextCapture(app.service, 1)
    await app.tap('课程标志')
    await app.tap(source)
    expect(logo()).toContain('works/0.jpg')
    await chooseSubject('舞蹈')
    expect(logo(), source).toContain(next)
  }
})

test.each([true, false])(
  'who opened the wizard gets the new course, and nothing when it is left (%s)',
  async (isPublished) => {
    const app = await openApp('blank', { as: 'headmaster', prepare: ({ store }) => aStandard(store) })
    const asked = await app.ask('addCourse')
    if (isPublished) {
      await app.type('课程名称', '国画启蒙')
      await app.tap('下一步')
      await app.tap('测试收费标准')
      await app.tap('完成并发布')
    } else {
      await app.back()
      expect(app.text()).toContain('您新增的课程信息尚未保存，确定取消吗？')
      await app.tap('确定')
    }
    expect(app.screen()).toBe('blank')
    const created = app.service.store.courses.find(({ name }) => name === '国画启蒙')
    // When the wizard is left, no such course is stored and no answer is given, so both sides are
    // undefined and the same comparison serves both cases.
    expect(asked.answer?.id).toBe(created?.id)
  },
)
