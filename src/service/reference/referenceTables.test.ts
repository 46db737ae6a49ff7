/*
 * Guards the reference lists against lost or misspelt entries, by their lengths and by samples
 * from their start, middle and end.
 */
import { expect, test } from 'vitest'
import { settings } from '@/app/settings'
import { conf, config } from './referenceTables'

test('the limit lists run up to 30', () => {
  // Two worded choices and the numbers 1 to 30; the list without 不可顺延 has one fewer.
  expect(conf.numTime).toHaveLength(32)
  expect(conf.numTimeNoSY).toHaveLength(31)
  expect(conf.numLeaveTime.slice(0, 3).map(({ text }) => text)).toEqual(['不限次数', '不可请假', '1'])
  expect(conf.numLeaveTime.at(-1)).toEqual({ text: '30', value: '30' })
})

test('every subject has its picture', () => {
  const pictures = config.courseBgImg
  expect(Object.keys(pictures)).toHaveLength(104)
  const folder = `${settings.staticPictures}subject_icon`
  expect(pictures).toMatchObject({
    美术: `${folder}/ym/ym.png`,
    体育: `${folder}/ym/ym-children.png`,
    古筝: `${folder}/yz/yz-koto.png`,
    二胡: `${folder}/yz/yz-2hu.png`,
    兵乓球: `${folder}/tq/tq-pingpong.png`,
    文化9: `${folder}/ww/ww9.png`,
  })
  // The back reference demands that the file name starts with the two letters of its folder, so
  // ym/ws-hard.png would fail.
  for (const address of Object.values(pictures)) expect(address).toMatch(/\/([a-z]{2})\/\1[\w-]*\.png$/)
})

test('the other lists are complete', () => {
  expect(config.nation).toHaveLength(57)
  expect(config.stuHeadIco[4]).toBe(`${settings.appFiles}headIco/stu/girl01.jpg`)
  expect(config.parentHeadIco[11]).toBe(`${settings.appFiles}headIco/parent/uncle.png`)
  expect(config.guideTip.payEnroll.noStu).toEqual({
    img: '1.png',
    txt: '在这里，您可以选择需要缴费分班的学员',
  })
})
