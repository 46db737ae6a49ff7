/*
 * Plays the teacher administration through the whole app against a simulated service. The first
 * test follows sorting, searching and filtering through the requests that are sent and the toasts
 * that appear. The others change the holders of key posts, and check who may do so and what the
 * screen does once the user's own rights have changed.
 */
import { expect, test, vi } from 'vitest'
import { toast } from '@/app/prompts'
import { openApp } from '../../../test/app/openApp'
import { memberNamed } from '../../../test/schools/staff'

const list = '/orgteacher/getteacherbyorgidandteachername'

test('each column keeps its direction; filters tell their count and outlast a visit, a search does neither', async () => {
  const app = await openApp('teachAdmin', { as: 'headmaster' })
  // The second tap on 姓名 reverses it although 昵称 was sorted in between, which shows that a
  // column's direction survives the use of the other.
  for (const column of ['姓名', '昵称', '姓名']) await app.tap(column)
  expect(app.sent(list).map(({ orderBy }) => orderBy)).toEqual([
    undefined,
    '姓名首字母正序',
    '昵称首字母正序',
    '姓名首字母倒序',
  ])
  await app.type('搜索老师姓名、昵称', '陈')
  expect(toast.middle).toBe('')

  const [{ id: courseId, name: courseName }] = app.service.store.courses
  await app.tap('全部课程')
  await app.answer('TU411SelectPreCourse', [{ courseId, courseName }])
  expect(toast.middle).toBe('共筛选出2位老师！')

  await app.type('搜索老师姓名、昵称', '陈')
  await app.tap('陈一鸣')
  await app.back()
  // The visit to the teacher ended the search, so name is empty, while course and status are still
  // those chosen before. 邓欣然, whom the search for 陈 would hide, is listed again.
  expect(app.sent(list).at(-1)).toMatchObject({ name: '', courseId, openTag: '在职老师' })
  expect(app.text()).toContain('邓欣然')

  for (const step of ['岗位设置', '添加老师']) await app.tap(step)
  await app.type('老师昵称', '小王')
  await app.type('联系电话', '13912345678')
  for (const step of ['完成', '确定']) await app.tap(step)
  // The course filter is back at 全部课程, since the new teacher has no course and would not be listed
  // under the chosen one.
  expect(app.text()).toMatch(/全部课程.*小王/)
})

test.each(['as usual', 'lost', '{}'])(
  'the headship is handed over, and the posts close for who gave it; the reply is %s',
  async (reply) => {
    const app = await openApp('teachAdmin', { as: 'headmaster' })
    await app.tap('岗位设置')
    await app.tap('校长')
    await app.tap('确定')
    expect(app.inputs()).toMatchObject({ title: '更换校长', roleType: '管理权限' })
    // Leaving the picker without a choice must send nothing, even though the first question was
    // confirmed.
    await app.back()
    expect(app.sent('/grant/setPost')).toEqual([])

    if (reply === 'lost') app.service.loseNext('/grant/setPost')
    const answer = app.service.answer.bind(app.service)
    vi.spyOn(app.service, 'answer').mockImplementation(async (path, ...rest) => {
      // The real answer runs first, so the store has the new holder even where the app receives
      // only an empty body.
      const given = await answer(path, ...rest)
      return reply === '{}' && path === '/grant/setPost' ? { status: 200, body: {} } : given
    })
    await app.tap('校长')
    await app.tap('确定')
    await app.answer('selectTeachCommon', [
      { orgTeacherId: memberNamed(app.service.store, '周敏').id, aliasname: '周老师' },
    ])
    expect(app.text()).toContain('确认将校长岗位转交给周老师吗？')
    expect(app.sent('/grant/setPost')).toEqual([])
    await app.tap('确定')
    expect(app.text()).toMatch(/周敏 \(周老师\) ?校长/)
    expect(app.text()).not.toContain('操作失败')
    // The rights were loaded again after the change, so the former headmaster is now refused the
    // tab.
    await app.tap('岗位设置')
    expect(toast.middle).toBe('仅校长和执行校长可以设置岗位！')
  },
)

test('a post that is handed over is told of, though the own rights can’t be loaded anew', async () => {
  const app = await openApp('teachAdmin', { as: 'headmaster' })
  await app.tap('岗位设置')
  await app.tap('跟踪回访主管')
  app.service.cutNext('/grant/getbyorgteacherid')
  await app.tap('许晴')
  expect(toast.middle).toBe('跟踪回访主管已更换，但您的权限未能更新')
})

test('the executive headmaster changes only the supervisors', async () => {
  const app = await openApp('teachAdmin', {
    as: 'academic',
    prepare: ({ store }) => memberNamed(store, '周敏').tags.push('ceo_tag'),
  })
  await app.tap('岗位设置')
  await app.tap('执行校长')
  // 执行校长 may be changed by the holder of boss_tag alone, so the tap opens no picker.
  expect(app.screen()).toBe('teachAdmin')
  await app.tap('跟踪回访主管')
  await app.tap('许晴')
  expect(app.text()).toMatch(/跟踪回访主管 ?许晴/)
})
