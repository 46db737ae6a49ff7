import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { seed } from '#service/seed/index'
import { Service } from '#service/service'
import { routeTable, type StateEntry } from '@/app/routeTable'
import { useBrowser } from './browser'

const { signIn } = useBrowser()

const { store } = new Service({ seed })
const first = ([{ id }]: Iterable<{ id: number }>) => id

/** What stands for a parameter of an address, by its name or as "state.name"; for any other, 1. */
const samples: Record<string, number | string> = {
  classroomId: first(store.rooms),
  classId: first(store.classes),
  classid: first(store.classes),
  courseId: first(store.courses),
  classhourId: first(store.classHours),
  enrollId: first(store.enrollments),
  stuId: first(store.students),
  phone: '13800000009',
  'buyrecord.type': '不限',
}

/** The login screens would end the sign-in; they have tests of their own. */
const addresses = Object.values<Record<string, StateEntry>>(routeTable)
  .flatMap((entries) => Object.entries(entries))
  .filter(([name, { abstract }]) => !abstract && !['login', 'guideLogin', 'main'].includes(name))
  .map(([name, { address = `/${name}` }]) =>
    address.replace(/:(\w+)/g, (_, field) => String(samples[`${name}.${field}`] ?? samples[field] ?? 1)),
  )

async function openByAddress(page: Page, address: string) {
  await page.evaluate(async (hash) => {
    location.hash = hash
    // A screen is loaded first, and then asks the service.
    for (let calm = 0; calm < 4; calm++) {
      await new Promise(requestAnimationFrame)
      if (document.querySelector('.busy')) calm = -1
    }
  }, address)
  // Without waiting for the button to stand still, since a prompt can leave with its screen.
  await page.evaluate(() => document.querySelector<HTMLElement>('[role=alertdialog] .buttons > :last-child')?.click())
}

const shares = [0, 1, 2, 3, 4, 5]

test.each(shares)('every state opens by its address, or says that it cannot (share %i)', async (share) => {
  const page = await signIn('13800000001')
  await page.getByText('首页', { exact: true }).waitFor()
  for (const address of addresses.filter((_, index) => index % shares.length === share)) {
    await openByAddress(page, address)
    expect.soft(await page.locator('#app').innerText(), address).not.toMatch(/undefined|NaN|\[object|出错了|请先登录/)
    const drawn = page.locator('.stage :is(:text-matches("."), img, svg, input, button, [role=slider])')
    await expect.poll(() => drawn.count(), { message: `${address} is blank` }).toBeGreaterThan(0)
  }
})
