/*
 * Registers a new number through the shared walk of foundSchool, reading the message code from the
 * simulated phone network, and checks that the app ends on the home page with a way on to the
 * first course.
 */
import { expect, test } from 'vitest'
import { readCode } from '#service/outside/phoneNetwork'
import { outside, tap, useBrowser } from './browser'
import { foundSchool } from './foundSchool'

const browser = useBrowser()

test('a new phone number registers, creates an institution and lands on its home page', async () => {
  const page = await browser.openPage()
  const phone = '13912345678'
  const readSms = async () => (await outside(page, readCode, { phone }))!
  await foundSchool(page, { phone, invitationCode: '88000001', readSms })
  expect(new URL(page.url()).hash).toBe('#/my/homePage')
  await tap(page, '前往开课')
  await page.getByText('在这里，您可以开设和管理机构的所有课程').waitFor()
})
