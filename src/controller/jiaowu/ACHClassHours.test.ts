/*
 * Tests the change of many class hours at once, in which a first step picks the days and a second
 * the classes. The small rules for the span of days and for folding are called directly, and the
 * rest runs in the app on a shared school with a Saturday and a Sunday class. Lost replies and cut
 * requests show what the second step keeps of the selection. The last table covers the screens for
 * a single class as well, with a colleague's change coming in between.
 */
import { expect, test } from 'vitest'
import { aClassHour, aMark } from '../../../test/schools/builders'
import { openTransferSchool } from '../../../test/schools/openTransferSchool'
import { rowsOf, windowFrom, windowUntil } from './ACHClassHours'

type School = Awaited<ReturnType<typeof openTransferSchool>>
const deletion = '/adjustClassHour/delClassHours'

// The first rule keeps the start and the second the end, and the other day gives way: from 01/15
// the end 03/01 is drawn in to 02/15. Days in the wrong order shrink to the one that is kept.
test.each([
  [windowFrom, '2024/01/15', '2024/03/01', '2024/01/15 2024/02/15'],
  [windowFrom, '2024/02/10', '2024/03/10', '2024/02/10 2024/03/10'],
  [windowFrom, '2024/02/10', '2024/02/01', '2024/02/10 2024/02/10'],
  [windowUntil, '2024/01/01', '2024/03/10', '2024/02/10 2024/03/10'],
  [windowUntil, '2024/02/10', '2024/02/01', '2024/02/01 2024/02/01'],
])('the window spans a month at most (%#)', (rule, start, end, expected) => {
  expect(rule(start, end).join(' ')).toBe(expected)
})

test('the classes after the first thirty class hours are folded', () => {
  // The second class begins after 10 class hours and stays open although it runs to 35; the third
  // begins beyond thirty and is folded.
  const classes = [10, 25, 3].map((count) => ({ classId: count, className: '', classHourList: Array(count).fill({}) }))
  expect(rowsOf(classes).map(({ isFold }) => isFold)).toEqual([false, false, true])
})

test('the preset day is still today after a night', async () => {
  const { app } = await openTransferSchool()
  await app.go('ACHClassHours', { type: '删除' })
  // The clock passes midnight while the screen is open, so the preset days must follow it.
  await app.sleepUntil('2026/12/17 08:00')
  expect(app.text()).toContain('起始日期2026/12/17截止日期2026/12/17')
})

test('a weekend is deleted for the classes that can take it', async () => {
  const { app, store, taps, told, saturday, sunday } = await openTransferSchool()
  // The mark is on the Saturday class's lesson of the 19th, which therefore can't be taken along.
  aMark(store, { classhourId: saturday.hours[2], state: '未处理', label: '临时加课' })
  await app.go('ACHClassHours', { type: '删除' })
  await taps('起始日期', '19日', '确认', '截止日期', '20日', '确认', '下一步：选择课时')
  expect(app.text()).toContain('2026/12/19 周六 09:00-10:00（有调动/预约学员）')

  // All that can be chosen is chosen at first, so 全选 clears it. The tap on the marked class adds
  // nothing, and the submission finds an empty selection.
  await taps('全选', '围棋甲班', '批量删除课时（班级上课次数将减少）')
  await told('请选择需要调整的课时')
  await taps('全选', '批量删除课时（班级上课次数将减少）')
  expect(app.text()).toMatch(/2026\/12\/19-2026\/12\/20 .+、.+、.+等15个班级 课时在调整后不可还原/)
  await told('课时在调整后不可还原，确认删除选中的课时吗？')
  expect(app.sent(deletion)[0].classIds).not.toContain(saturday.id)
  expect(store.classHours.get(sunday.hours[2])!.state).toBe('已删除')
  expect([app.screen(), app.text()]).toEqual(['blank', '批量调整课时成功'])
})

test('a day is moved, and another is asked for after each clash', async () => {
  const { app, store, taps, told, saturday, sunday } = await openTransferSchool()
  // This lesson of the other class is the clash that the move to the 22nd meets below.
  aClassHour(store, { classId: sunday.id, date: '2026/12/22' })
  await app.go('ACHClassHours', { type: '调整' })
  // Clearing everything and then tapping one class leaves just that one to be moved.
  await taps('需要调走的日期', '19日', '确认', '下一步：选择课时', '全选', '围棋甲班', '批量调整课时到指定日期')
  await taps('19', '确认')
  await told('调整后日期不能与调整前日期相同，请重新选择')
  // A week later the class has its own lesson, so this day is refused without a choice to go on.
  await taps('26', '确认')
  await told('围棋甲班 09:00-10:00\n等1个课时与班级内其他课时冲突请重新调整')
  await taps('22', '确认')
  await told('等1个课时与其他班级课时冲突请确认是否仍然调整？', '取消')
  // Cancelling the question leaves the store untouched; the popup stays, so the same day can be
  // confirmed again.
  expect(store.classHours.get(saturday.hours[2])!.date).toBe('2026/12/19')
  await taps('确认', '确定')
  expect(store.classHours.get(saturday.hours[2])!.date).toBe('2026/12/22')
  expect(app.screen()).toBe('blank')
})

/** From the deletion on, the second step can't be loaded again. */
function cutReload({ service }: School['app']) {
  const { answer } = service
  service.answer = (path, ...rest) => {
    // The cut is set up when the deletion arrives and not earlier, so the load that opened the
    // second step still succeeds.
    if (path === deletion) service.cutNext('/adjustClassHour/getClassHours')
    return answer.call(service, path, ...rest)
  }
}

test('after a lost reply the second step shows what is left, and a class that was left out stays so', async () => {
  const { app, taps, told } = await openTransferSchool()
  await app.go('ACHClassHours', { type: '删除' })
  await taps('起始日期', '19日', '确认', '截止日期', '20日', '确认', '下一步：选择课时', '全选', '围棋甲班')
  // The service carries out the deletion and its reply is lost, so the reload no longer lists
  // 围棋甲班. The other classes were left out and must not become chosen by that reload.
  app.service.loseNext(deletion)
  await taps('批量删除课时（班级上课次数将减少）', '确定')
  await told('可能已经生效')
  expect(app.text()).not.toContain('围棋甲班')
  await taps('批量删除课时（班级上课次数将减少）')
  await told('请选择需要调整的课时')

  await taps('全选')
  app.service.loseNext(deletion)
  cutReload(app)
  await taps('批量删除课时（班级上课次数将减少）', '确定')
  // With the reload cut too there is nothing to show in the second step, and the first one is
  // back.
  expect(app.text()).toContain('下一步：选择课时')
})

test('a class that was left out stays so when the network is away for the reload too', async () => {
  const { app, taps } = await openTransferSchool()
  const submit = ['批量删除课时（班级上课次数将减少）', '确定']
  await app.go('ACHClassHours', { type: '删除' })
  // Here the tap takes 围棋甲班 out of the full selection, and the rest stays chosen.
  await taps('起始日期', '19日', '确认', '截止日期', '20日', '确认', '下一步：选择课时', '围棋甲班')
  app.service.cutNext(deletion)
  cutReload(app)
  await taps(...submit, '确定', '下一步：选择课时', ...submit)
  const [first, second] = app.sent(deletion)
  // Equal requests prove that the class left out didn't slip back in when the second step was
  // loaded anew.
  expect(second).toEqual(first)
})

const onlyHour = ({ app, saturday }: School) => app.go('ACHClassHour', { classId: saturday.id, className: '围棋甲班' })

/** How a lesson of the 19th is changed: up to the last tap, and what leads there again after a refusal. */
const changes: Record<string, { open: (school: School) => Promise<unknown>; steps: string[]; again?: string[] }> = {
  deleted: { open: onlyHour, steps: ['2026/12/19', '删除课时'] },
  postponed: { open: onlyHour, steps: ['2026/12/19', '顺延课时'] },
  moved: { open: onlyHour, steps: ['2026/12/19', '调整到指定时间', '选择日期', '22日', '确认', '确认'] },
  'deleted in the older list': {
    open: ({ app, saturday }) => app.go('adjustclasshour', { classid: saturday.id }),
    steps: ['2026/12/19', '删除该课时', '确定'],
    again: ['2026/12/20', '删除该课时'],
  },
  'deleted with all of its days': {
    async open({ app, taps }) {
      await app.go('ACHClassHours', { type: '删除' })
      await taps('起始日期', '19日', '确认', '截止日期', '20日', '确认', '下一步：选择课时')
    },
    steps: ['批量删除课时（班级上课次数将减少）', '确定'],
    again: ['批量删除课时（班级上课次数将减少）'],
  },
}

test.each(Object.entries(changes))(
  'a class hour that a colleague has moved is %s only once that was shown',
  async (_, { open, steps, again = [] }) => {
    const school = await openTransferSchool()
    const { store, taps, told, saturday } = school
    // Looked up anew on each call, because the record is replaced in the store.
    const hour = () => store.classHours.get(saturday.hours[2])!
    await open(school)
    // The last tap is held back, so that the colleague's move falls between the opening of the
    // screen and the change.
    await taps(...steps.slice(0, -1))
    const moved = { ...hour(), date: '2026/12/20' }
    store.classHours.add(moved)
    await taps(steps.at(-1)!)
    await told('已有变化，请核对后再操作。')
    // The refused tap must leave the colleague's version exactly as it is.
    expect(hour()).toEqual(moved)
    // Once the new state has been shown, the same action goes through; where no steps lead back,
    // the last tap alone is enough.
    await taps(...again, steps.at(-1)!)
    expect(hour()).not.toEqual(moved)
  },
)
