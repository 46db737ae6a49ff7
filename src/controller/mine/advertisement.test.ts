/*
 * Plays the slides on a fake clock and checks the ways off them: the end of the countdown, a skip,
 * a back press and a tap on a slide. openSlides opens the screen with the given slides and adds
 * pass, which lets seconds go by.
 */
import { expect, test, vi } from 'vitest'
import type { Slide } from '@/records/advertisement'
import { openApp } from '../../../test/app/openApp'

async function openSlides(imgList: Slide[]) {
  const app = await openApp('blank', { as: 'academic' })
  // Set after the app has opened but before the slides, so that their countdown runs on the fake
  // timeouts.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  await app.go('advertisement', { imgList })
  return {
    ...app,
    async pass(seconds: number) {
      // Each tick sets the next timeout, so the asynchronous variant is needed to let the chain
      // run on.
      await vi.advanceTimersByTimeAsync(seconds * 1000)
      await app.settle()
    },
  }
}

test('the countdown goes on to the first tab, after five seconds where no time is given', async () => {
  const app = await openSlides([{ url: '/1.png' }, { url: '/2.png' }])
  // Five seconds less four leaves the 1 that is shown.
  await app.pass(4)
  expect(app.text()).toBe('跳过 1')
  await app.pass(1)
  expect(app.screen()).toBe('my.TU12')
})

test('skipping goes on at once', async () => {
  const app = await openSlides([{ url: '/1.png' }])
  await app.tap('跳过')
  expect(app.screen()).toBe('my.TU12')
})

test('a tap opens what the slide names; coming back starts the countdown anew', async () => {
  const app = await openSlides([{ url: '/1.png', isClick: true, jumpRoute: 'orgActivity', id: 12 }])
  await app.tap('广告 1')
  expect([app.screen(), app.inputs().id]).toEqual(['orgActivity', 12])
  expect(app.text()).toContain('活动不存在')
  await app.tap('确定')
  // Longer than the whole countdown: if it still ran beneath, the screen would change here.
  await app.pass(9)
  expect(app.screen()).toBe('orgActivity')
  await app.back()
  // No second had passed before the tap, so the full five are shown.
  expect(app.text()).toBe('跳过 5')
})

test('a back press skips the slides as well', async () => {
  const app = await openSlides([{ url: '/1.png' }])
  await app.back()
  expect(app.screen()).toBe('my.TU12')
})

test('a slide with both marks opens its screen and the mini program', async () => {
  const slide = { url: '/1.png', isClick: true, jumpRoute: 'orgActivity', isGoMiniProgram: true, path: 'pages/goods' }
  const app = await openSlides([slide])
  await app.tap('广告 1')
  expect(app.screen()).toBe('orgActivity')
  // Opening the screen doesn't replace the mini program: its path must show up as well.
  expect(app.text()).toContain('pages/goods')
})
