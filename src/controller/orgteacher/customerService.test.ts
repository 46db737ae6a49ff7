/*
 * Drives the chat assistant through the opened app, with the question file that is shipped in
 * public, so a change of the data can fail these tests just as a change of the code can. Questions
 * are sent or tapped, links of the answer are followed, and the screen reached is compared. The
 * last tests need no screen: they hand entries of the same file, or made-up links, to the
 * functions that split them.
 */
import { existsSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { type FaqFile, readFaq } from '@/service/reference/faq'
import { type Account, openApp } from '../../../test/app/openApp'
import { mediasOf, paragraphsOf, withoutEmoji } from './customerService/answers'
import { links } from './customerService/links'

const text = readFileSync('public/customerService/zaixiankefu.json', 'utf8')
/**
 * The first character is cut off before parsing, so the file has to begin with one that isn't part
 * of the JSON, as a byte order mark would be. The app is served the uncut text.
 */
const file: FaqFile = JSON.parse(text.slice(1))
const files = { 'zaixiankefu.json': text }

async function openChat(as: Account) {
  const app = await openApp('customerService', { as, files })
  async function send(words: string) {
    await app.type('输入问题关键字进行咨询', words)
    await app.tap('发送')
  }
  /** Taps a link of the only answer. */
  async function follow(position: number) {
    // Positions count from 0 over the whole chat, and buttons that offer a question are left out.
    // With a second answer on screen the numbers would run on into it.
    document.querySelectorAll<HTMLElement>('.bubble > .text-button:not(.question)')[position].click()
    await app.settle()
  }
  return { ...app, send, follow }
}

test('only a whole keyword is answered, and what is typed is recorded without a word on failure', async () => {
  const app = await openChat('teaching')
  // The first question's record is cut. The store therefore holds one entry at the end, as the
  // comparison includes the length of the array.
  app.service.cutNext('/homepage/saveCustomerType')
  await app.send('怎么打考勤呢')
  expect(app.text()).toContain('没有匹配到您输入的问题')
  // The sentence contains the keyword 考勤 but isn't equal to it, so its answer must not appear, nor
  // a message about the network.
  expect(app.text()).not.toMatch(/网络|课中考勤/)
  await app.send('考勤')
  expect(app.text()).toContain('课中考勤')
  expect([...app.service.store.typedQuestions]).toMatchObject([{ content: '考勤' }])
})

test.each([
  ['开课', 0, 'addCourse'],
  ['开班', 0, 'addClass'],
  ['录入学员', 0, 'stuInput'],
  ['缴费', 0, 'payEnroll'],
  ['老师', 0, 'TU121'],
  ['老师', 1, 'teachAdmin'],
  ['考勤', 0, 'my.REteach'],
  ['考勤', 1, 'classAttendace'],
  ['考勤', 2, 'my.TU12'],
])('the answer to "%s" leads by its link %i to %s', async (keyword, position, state) => {
  const app = await openChat('headmaster')
  await app.send(keyword)
  await app.follow(position)
  const guide = document.querySelector('.guide img')
  // Kinds without a picture have already left the chat here. For the others the picture must exist
  // in public, and the button after it, found by its label, leads on.
  if (guide) {
    expect(existsSync(`public/${guide.getAttribute('src')}`)).toBe(true)
    await app.tap(guide.nextElementSibling!.getAttribute('aria-label')!)
  }
  expect(app.screen()).toBe(state)
})

test('a recruitment teacher may not open a course, but registers a student and cancels to their tab', async () => {
  const app = await openChat('recruitment')
  await app.tap('第一次使用')
  await app.follow(0)
  expect(app.text()).toContain('您没有相关权限')
  await app.tap('确定')
  await app.follow(2)
  // Going back takes away the picture and not the chat, which is why the same link can be followed
  // again below.
  await app.back()
  expect(document.querySelector('.guide')).toBeNull()
  await app.follow(2)
  await app.tap('前往录入学员')
  await app.tap('取消')
  expect(app.screen()).toBe('my.enrollHome')
})

test('the home tab fetches the file ahead', async () => {
  // A copy, because the entry is deleted below and the other tests share the original.
  const offered: Record<string, string> = { ...files }
  await openApp('my.homePage', { as: 'teaching', files: offered })
  // With the file gone from the service, the read below can succeed only with what the home tab
  // fetched.
  delete offered['zaixiankefu.json']
  expect(await readFaq()).toEqual(file)
})

test('every link of the file is of a known kind, and somebody may follow it', () => {
  const linked = [...file.queresult, ...file.ansresult].flatMap(paragraphsOf).filter(({ link }) => link)
  // The fixed number keeps the next check from passing on an empty list. It has to change along
  // with the links in the file.
  expect(linked).toHaveLength(21)
  expect(linked.filter(({ linkType, grant }) => !links[linkType] || !grant.length)).toEqual([])
})

test('media come as voices, videos and pictures, one for each address', () => {
  // The two voices make two items, so four addresses give four types, in the order voice, voice,
  // video, picture.
  const medias = mediasOf({ ...file.queresult[0], imgLink: 'a.png', videoLink: 'b.mp4', voiceLink: 'c.mp3|d.mp3' })
  expect(medias.map(({ mediaType }) => mediaType)).toEqual([2, 2, 0, 1])
})

test('emoji are removed, Chinese and plain signs stay', () => {
  // The digit inside the keycap sign goes with it, while the bare # and 1 stay.
  expect(withoutEmoji('开😀课👩‍🏫1️⃣❤️™〰，“a#1”')).toBe('开课，“a#1”')
})
