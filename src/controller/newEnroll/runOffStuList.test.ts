/*
 * Opens the list of lost students, then changes its order, category and search one after another,
 * and checks the last request each time.
 */
import { expect, test } from 'vitest'
import { toast } from '@/app/prompts'
import { openApp } from '../../../test/app/openApp'
import { aStudent } from '../../../test/schools/builders'

test('shows the last three months by category, and searches through all times', async () => {
  const app = await openApp('runOffStuList', {
    as: 'recruitment',
    prepare: ({ store }) =>
      Object.assign(aStudent(store, '早走的'), {
        state: '流失',
        runOff: { at: new Date('2026/09/30 18:00').getTime() },
      }),
  })
  const asked = () => app.sent('/newEnroll/getRunOffStuList').at(-1)
  // Months count from zero, so 9 is October: the period starts on 2026/10/01 at midnight, six
  // hours after 早走的 was lost.
  expect(asked()).toMatchObject({ runOffTag: null, startDate: new Date(2026, 9).toISOString(), page: 1, num: 50 })
  expect(toast.middle).toBe(`共筛选出${app.text().match(/流失时间：/g)!.length}位学员！`)
  expect(app.text()).not.toContain('早走的')

  await app.tap('时间')
  await app.tap('流失类别')
  await app.tap('无标签')
  expect(asked()).toMatchObject({ runOffTag: '', orderType: '流失时间正序' })
  expect(app.text()).not.toContain('搬家')

  await app.type('搜索学员', '早走')
  // A search leaves the period out, which is why 早走的 can be found now.
  expect(asked()).not.toHaveProperty('startDate')
  expect(app.text()).not.toContain('2026年10月01日')
  await app.tap('早走的')
  expect([app.screen(), app.inputs().tabindex]).toEqual(['TU42stustatus', 2])
})
