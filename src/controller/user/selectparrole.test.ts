import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

test('a relation of either screen comes back with its sex; leaving answers nothing', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  for (const [taps, answer] of [
    [['爸比'], { selectparrole: '爸爸', parroleSex: '男' }],
    [['更多亲友', '返回', '妈咪'], { selectparrole: '妈妈', parroleSex: '女' }],
    [['更多亲友', '干妈'], { selectparrole: '干妈', parroleSex: '女' }],
    [['更多亲友', '自己'], { selectparrole: '自己', parroleSex: '男' }],
    [['更多亲友', '返回', '取消'], undefined],
  ] as const) {
    const asked = await app.ask('selectparrole')
    for (const text of taps) await app.tap(text)
    expect(asked).toEqual({ hasLeft: true, answer })
    expect(app.history()).toEqual(['blank'])
  }
})
