/*
 * Runs the commands of the README as real processes and uses the app that they serve. `run` picks
 * a port, starts the command and reads the addresses from its output, and the pages are then
 * opened on these. In the longer test one page is the user's phone, while the other plays the
 * operator, the phone network and a paying parent, so the two take turns. The process ends with
 * its test.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { tap, type, useBrowser } from './browser'
import { foundSchool } from './foundSchool'

const { blankPage } = useBrowser()

/** A first start bundles the libraries, and a preview builds the app. */
const timeout = 420_000

/**
 * Port 0 lets the system choose a free port. The server is closed before the number is returned,
 * so that the command can listen on it.
 */
async function freePort() {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  await once(server.close(), 'close')
  return port
}

/** Runs a command of the README until the test ends, and gives the two addresses of its greeting. */
async function run(script: string) {
  const { PATH, HOME, TZ } = process.env
  // Just these variables are passed on, so the settings of the test runner don't reach the
  // command. Without `NO_COLOR`, colour codes could end up inside the addresses that are read from
  // the log.
  const env = { PATH, HOME, TZ, PORT: String(await freePort()), NO_COLOR: '1' }
  // npm doesn't end what it has started. So a shell ends the whole group once its input closes, also on Ctrl-C.
  const command = `(npm run ${script} -- --bypass-lock; kill -KILL 0) & read _; kill -KILL 0`
  // `detached` gives the shell a process group of its own. Without it, `kill 0` would also hit the
  // test runner.
  const npm = spawn(command, { env, shell: true, detached: true })
  const ended = once(npm, 'close')
  onTestFinished(async () => {
    // Closing the input ends the shell's `read`, and with it the group. The test is over only when
    // the process has closed.
    npm.stdin.destroy()
    await ended
  })

  let log = ''
  return new Promise<{ app: string; outside: string }>((resolve, reject) => {
    for (const stream of [npm.stdout, npm.stderr]) {
      stream.on('data', (chunk) => {
        // The greeting may arrive in several pieces, so the pattern is tried on the whole log so
        // far. Its `s` flag lets it reach from the one address to the other across lines.
        log += chunk
        const [, app, outside] = /Local: +(\S+).*?(http\S+\/outside)\n/s.exec(log) ?? []
        if (outside) resolve({ app, outside })
      })
    }
    // A command that ends before its greeting fails the test with its whole output. After the
    // greeting the promise is settled, and this does nothing.
    ended.then(() => reject(new Error(log)))
  })
}

/** The one path that needs a native library. */
async function expectQRCode({ request }: Page) {
  const reply = await request.post('/jserver/QRCode/create', { data: { htmLink: 'https://example.com/' } })
  expect(await reply.text()).toMatch(/^"data:image\/png;base64,/)
}

test('from the greeting of `npm start`, a new user founds a school and takes a payment by pay code', {
  timeout,
}, async () => {
  const greeting = await run('start')
  const [page, outside] = [await blankPage(greeting.app), await blankPage(greeting.app)]
  // The development server makes each screen when it is first opened.
  page.setDefaultTimeout(120_000)
  const rowWith = (text: string) => outside.getByRole('listitem').filter({ hasText: text })
  const phone = '13912345678'

  await outside.goto(greeting.outside)
  await tap(outside, '运营方')
  const invitationCode = await rowWith('创建机构时填写').locator('b').innerText()
  await tap(outside, '手机网络')
  await page.goto(greeting.app)
  await foundSchool(page, { phone, invitationCode, readSms: () => rowWith(phone).locator('b').innerText() })

  await tap(outside, '运营方')
  await rowWith('云朵美术').getByRole('button', { name: '开通' }).click()
  await outside.getByText('重新打开应用后生效').waitFor()
  // The opened feature takes effect at the next start of the app, which the reload brings about.
  await page.reload()
  await page.getByText('招生', { exact: true }).click()
  await tap(page, '收款码')
  await tap(page, '设置金额')
  await type(page.getByPlaceholder('请填写此次收款金额'), '500')
  await tap(page, '生成收款码')
  await page.getByText('￥500.00').waitFor()

  await tap(outside, '家长缴费')
  await outside.getByRole('combobox', { name: '收款码' }).selectOption({ label: '云朵美术 ￥500.00 学费' })
  await tap(outside, '扫码支付')
  await tap(page, '忽略')

  await page.getByText('收款记录').click()
  const payment = page.getByRole('article').filter({ hasText: '小明' })
  await payment.getByText('去核销').click()
  await tap(page, '缴纳其他费用')
  await tap(page, '生成新学员')
  await tap(page, '暂不选择')
  await tap(page, '材料')
  await tap(page, '完成缴费')
  await payment.getByText('已核销（手动核销）').waitFor()

  await expectQRCode(page)
  // The check after each test asks the shared server for faults, not the one started here, so this
  // one is asked directly.
  expect(await (await page.request.get('/outside/faults')).json()).toEqual([])
})

test('`npm run preview` serves the built app with the local service', { timeout }, async () => {
  const page = await blankPage((await run('preview')).app)
  await page.goto('/')
  await page.getByPlaceholder('手机号').waitFor()
  await expectQRCode(page)
})
