/*
 * Builds the app, a bare page and the bench pages into a temporary folder, then prints each figure
 * beside its aim. The name search needs no browser and is timed in this process first. For the
 * rest, each built folder is served together with the local service, and a page either has its
 * start timed from outside or times itself and leaves a number on `window`. Medians keep single
 * slow rounds out of the figures. A missed aim shows as ✗ in the output and throws nothing.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Browser } from 'playwright-core'
import { serveLocalService } from '#service/index'
import { seachName } from '@/service/text/searchRows'
import { build, launchBrowser, loginScriptLimit, serveBuilt, startApp } from '../test/browser/built'

/**
 * Sorts a copy, so the caller's order stays. Of 11 values it takes the sixth smallest; of an even
 * count the upper of the two middle ones, so the fifth of 8.
 */
const median = (values: number[]) => [...values].sort((a, b) => a - b)[values.length >> 1]

function tell(what: string, figure: string, aim: string, isMet: boolean) {
  console.log(`${isMet ? '✓' : '✗'} ${what}: ${figure} (aim: ${aim})`)
}

const serve = (folder: string) => serveBuilt(folder, serveLocalService())

/** On a processor as slow as a phone's. */
async function startPage(browser: Browser, address: string) {
  // A context of its own for each start: nothing cached by an earlier round shortens the next one.
  const context = await browser.newContext({ viewport: { width: 375, height: 812 } })
  const page = await context.newPage()
  const phone = await context.newCDPSession(page)
  // Four times slower; it has to be set before `startApp` loads the page, or the start would run
  // at full speed.
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  const start = await startApp(page, address)
  await context.close()
  return start
}

async function measureStart(browser: Browser, folder: string) {
  const app = await serve(join(folder, 'app'))
  const bare = await serve(join(folder, 'bare'))
  const starts: { app: number; bare: number; kilobytes: number }[] = []
  // Both pages take turns within a round, so a machine that slows down midway weighs on both
  // medians alike.
  for (let round = 0; round < 11; round++) {
    const ofBare = await startPage(browser, bare.address)
    const ofApp = await startPage(browser, app.address)
    starts.push({ app: ofApp.milliseconds, bare: ofBare.milliseconds, kilobytes: ofApp.kilobytes })
  }
  app.close()
  bare.close()
  const [appTime, bareTime] = [median(starts.map((start) => start.app)), median(starts.map((start) => start.bare))]
  // With 300 ms against 200 ms the ratio is 1.5, which still meets the aim.
  const ratio = appTime / bareTime
  const times = `${appTime.toFixed(0)} ms against ${bareTime.toFixed(0)} ms`
  tell('login form usable, against a bare page', `${ratio.toFixed(2)} times, ${times}`, 'at most 1.5', ratio <= 1.5)
  // The size is taken from the first round alone; the build stays the same through all rounds.
  const [{ kilobytes }] = starts
  tell(
    'script of the login screen',
    `${kilobytes.toFixed(1)} kB gzip`,
    `under ${loginScriptLimit}`,
    kilobytes < loginScriptLimit,
  )
}

/** The figure that a page of its own measures and leaves under the name, as the median of several rounds. */
async function measurePage(browser: Browser, address: string, name: string): Promise<number> {
  const figures: number[] = []
  for (let round = 0; round < 7; round++) {
    const page = await browser.newPage({ viewport: { width: 375, height: 812 } })
    await page.goto(address)
    // Waits until the name holds a truthy value, so a page must set its figure only when it is
    // final, and a figure of 0 would count as not there yet.
    const figure = await page.waitForFunction((name) => (window as unknown as Record<string, number>)[name], name)
    figures.push((await figure.jsonValue()) as number)
    await page.close()
  }
  return median(figures)
}

async function measureScreens(browser: Browser, folder: string) {
  const { close, address } = await serve(join(folder, 'screens'))
  const week = await measurePage(browser, `${address}bench/week/index.html`, 'drawnAfter')
  tell('a week of 1,000 class hours drawn', `${week.toFixed(0)} ms`, 'under 200', week < 200)

  for (const name of ['newaddStu', 'selectStuFm']) {
    // The address is left open at its end: the number of students is appended for each of the two
    // measurements.
    const picker = `${address}bench/picker/index.html?picker=${name}&students=`
    const few = await measurePage(browser, `${picker}50`, 'openedAfter')
    const many = await measurePage(browser, `${picker}5000`, 'openedAfter')
    const figure = `${(many / few).toFixed(2)} times, ${many.toFixed(0)} ms against ${few.toFixed(0)} ms`
    tell(`the picker ${name} opened with 5,000 students, against 50`, figure, 'at most 2', many <= 2 * few)
  }

  for (const [page, what] of [
    ['inReading', '1,000 students'],
    ['feed', 'a feed of 300 items'],
  ]) {
    // These pages work out the ratio themselves, so the median here is one of ratios, not of
    // times.
    const ratio = await measurePage(browser, `${address}bench/${page}/index.html`, 'lastToSecond')
    tell(
      `the last page of ${what} appended, against the second`,
      `${ratio.toFixed(2)} times`,
      'at most 1.2',
      ratio <= 1.2,
    )
  }
  const depth = await measurePage(browser, `${address}bench/feed/index.html`, 'screensLoaded')
  tell("the pictures loaded of the feed's first six screens", `${depth.toFixed(1)} screens`, 'under 3', depth < 3)
  close()
}

/** The student list filters as the teacher types; the first keystroke of a fresh list isn't counted. */
function measureSearch() {
  const surnames = [...'王李张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗']
  const names = [...'伟芳娜敏静丽强磊军洋勇艳杰娟涛明超秀霞平']
  // Steps of 1, 7 and 13 through the 20 characters mix the names without chance, so each run
  // searches the same list. Index 21 gives places 1, 7 and (273 + 2) % 20 = 15: 李磊明.
  const students = Array.from({ length: 5000 }, (_, index) => ({
    name: surnames[index % 20] + names[(index * 7) % 20] + names[(index * 13 + (index >> 3)) % 20],
  }))
  seachName(students, 'name', 'Z')
  // Each letter is a search of its own over the full list, not a term that grows.
  const keystrokes = Array.from('ZWLWMLZY', (letter) => {
    const start = performance.now()
    seachName(students, 'name', letter)
    return performance.now() - start
  })
  const keystroke = median(keystrokes)
  tell('a keystroke of the name search over 5,000 names', `${keystroke.toFixed(2)} ms`, 'under 4', keystroke < 4)
}

export async function measure() {
  measureSearch()
  const folder = await mkdtemp(join(tmpdir(), 'bench-'))
  // The mode keeps an installation's settings out, and with them its real service.
  await build({ mode: 'preview', build: { outDir: join(folder, 'app') } })
  // With `root` set, a relative `outDir` would be resolved against bench/bare; the temporary
  // folder's path is absolute. Without the config file none of the app's plugins or settings weigh
  // on the bare page.
  await build({ root: 'bench/bare', configFile: false, build: { outDir: join(folder, 'bare') } })
  const input = [
    'bench/week/index.html',
    'bench/picker/index.html',
    'bench/inReading/index.html',
    'bench/feed/index.html',
  ]
  // The app's groups of scripts would make one start of these four pages.
  const rolldownOptions = { input, output: { codeSplitting: true } }
  await build({ mode: 'preview', build: { outDir: join(folder, 'screens'), rolldownOptions } })
  const browser = await launchBrowser()
  await measureStart(browser, folder)
  await measureScreens(browser, folder)
  await browser.close()
  await rm(folder, { recursive: true })
}
