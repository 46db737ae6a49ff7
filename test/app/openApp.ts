import { afterEach, expect, vi } from 'vitest'
import { createApp, h, nextTick } from 'vue'
import { seed } from '#service/seed/index'
import { sampleAccounts } from '#service/seed/people'
import { Service } from '#service/service'
import App from '@/App.vue'
import { pressBack } from '@/app/backButton'
import { overlay } from '@/app/busy'
import { addDirectives } from '@/app/directives'
import { ask, controlsOf, currentScreen, enter, forgetScreens, go, openScreens } from '@/app/history'
import { openPrompts, toast } from '@/app/prompts'
import type { Answer, Given, Inputs, StateName } from '@/app/screens'
import { addState } from '@/app/states'
import { getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { localAccount } from '@/service/session/account'
import { loadTeacherProfile } from '@/service/session/profile'
import { forgetUser } from '@/service/session/user'

declare module '@/app/screens' {
  interface UnlistedStates {
    /** Shows nothing and asks nothing: the backdrop of what a test opens. */
    blank: object
  }
}
addState('blank', async () => ({ default: { render: () => h('section') } }))

export type Account = 'headmaster' | 'academic' | 'teaching' | 'recruitment' | 'newcomer'
const accounts: Account[] = ['headmaster', 'academic', 'teaching', 'recruitment', 'newcomer']

interface Options<Name extends StateName> {
  /** Who is signed in; nobody when absent. */
  as?: Account
  /** Where they depend on what `prepare` stores, open 'blank' and go on from there. */
  inputs?: Inputs<Name>
  /** Changes the sample data before the screen opens. */
  prepare?: (service: Service) => void
  /** What the clock of app and service shows at the start. */
  now?: Date
  /** What lies at plain addresses, by their end. */
  files?: Record<string, string>
  /** Replies come as they are, for a screen that tells empty lists and texts from missing ones. */
  keepsEmpties?: boolean
}

// Nothing has a size here, so a list loads all its pages at once. The home tab's long feed stays at its first one.
Element.prototype.getBoundingClientRect = function (this: Element) {
  return new DOMRect(0, this.matches('.feed .van-list__placeholder') ? 10_000 : 0)
}

/** A number as a text, a flag as a number, and digits as a number; moments stay. */
function inOtherKind(value: any) {
  if (typeof value === 'number') return value < 1e11 ? String(value) : value
  return typeof value === 'boolean' || /^[1-9]\d{0,14}$/.test(value) ? Number(value) : value
}

/** Where 0 is a code, a limit, a step, or what a deed rests on, the service sends it. */
const saysZero = /type|status|limit|^(result|shouye|jigou|remainNum|fenTanVal)$/i
const isNothing = (key: string, value: any) => value?.length === 0 || (value === 0 && !saysZero.test(key))
const isUnknownAge = (key: string, value: any) => /^(stuA|a)ge$/.test(key) && value > 12

/**
 * The remote service may send null for what holds nothing and for an age, and each value but an id in another kind; here
 * it does.
 */
function loosely(key: string, value: any) {
  if (key && (isNothing(key, value) || isUnknownAge(key, value))) return null
  // What a list holds was treated with the list. Some lists and results are of ids, too.
  if (/^\d*$|(id|list)s?$/i.test(key) || (key === 'result' && typeof value === 'number')) return value
  return Array.isArray(value) ? value.map(inOtherKind) : inOtherKind(value)
}

/** Texts, shown or sent, in which a missing value was written out. */
const slips: string[] = []
function noteSlip(value: unknown) {
  const slip = typeof value === 'string' && /.{0,20}(null|undefined|NaN).{0,20}/.exec(value)
  if (slip && !slips.includes(slip[0])) slips.push(slip[0])
  return value
}

let faults: string[] = []
let close: (() => Promise<unknown>) | undefined
afterEach(async () => {
  await close?.()
  close = undefined
  expect.soft(slips.splice(0), 'missing values in a text').toEqual([])
  expect(faults.splice(0), 'faults that the service met').toEqual([])
})

/** Puts the text in place of what is selected, as a key or a paste does. */
function enterText(field: HTMLInputElement, text: string) {
  const [start, end] = [field.selectionStart ?? 0, field.selectionEnd ?? field.value.length]
  field.dispatchEvent(new InputEvent('beforeinput', { bubbles: true }))
  field.value = field.value.slice(0, start) + text + field.value.slice(end)
  field.setSelectionRange(start + text.length, start + text.length)
  field.dispatchEvent(new InputEvent('input', { bubbles: true }))
  return nextTick()
}

async function typeInto(field: HTMLInputElement, value: string) {
  const isEntered = document.activeElement !== field
  if (isEntered) {
    field.dispatchEvent(new Event('pointerdown', { bubbles: true }))
    field.focus()
    field.setSelectionRange(0, 0)
    field.click()
  }
  const isTypedOver = isEntered && field.closest('[data-retyped]') && value !== ''
  if (!isTypedOver) field.select()
  const hasDigits = ['decimal', 'numeric', 'tel'].includes(field.inputMode || field.type)
  for (const text of hasDigits && value ? value : [value]) await enterText(field, text)
}

/** Opens a screen of the running app on a local service of its own, and gives the means to use it. */
export async function openApp<Name extends StateName>(
  state: Name,
  { as, inputs, prepare, now, files = {}, keepsEmpties }: Options<Name> = {},
) {
  if (now) vi.setSystemTime(now)
  const service = new Service({ seed })
  faults = service.faults
  prepare?.(service)

  const sent: { path: string; params: any }[] = []
  let underWay = 0
  let rewording: [string, string] | undefined
  vi.stubGlobal(
    'fetch',
    async (address: string, { body, headers }: { body?: string; headers?: { ticket: string } } = {}) => {
      const file = Object.keys(files).find((name) => address.endsWith(name))
      if (file) return new Response(files[file])
      const path = address.replace(/^.*\/jserver/, '')
      if (body === undefined || path === address) throw new TypeError(`nothing answers ${address}`)
      underWay++
      try {
        const parsed = JSON.parse(body, (_, value) => noteSlip(value))
        sent.push({ path, params: parsed })
        const reply = await service.answer(path, parsed, headers?.ticket ?? '')
        if (!reply) throw new TypeError('connection lost')
        const text = JSON.stringify(reply.body, keepsEmpties ? undefined : loosely)
        return new Response(rewording ? text.replaceAll(...rewording) : text, { status: reply.status })
      } finally {
        underWay--
      }
    },
  )

  const page = document.createElement('div')
  document.body.append(page)
  const app = createApp(App)
  addDirectives(app)
  app.config.errorHandler = tellError
  app.mount(page)
  close = () => {
    app.unmount()
    forgetScreens()
    forgetUser()
    Object.assign(toast, { middle: '', bottom: '' })
    document.body.innerHTML = ''
    openPrompts.splice(0)
    vi.unstubAllGlobals()
    vi.useRealTimers()
    localStorage.clear()
    return localAccount('', '')
  }

  /** Waits until the app has nothing left to do but wait for the user. */
  async function settle() {
    for (let quiet = 0; quiet < 3; quiet++) {
      await vi.dynamicImportSettled()
      for (let turn = 0; turn < 5; turn++) await new Promise((resolve) => setImmediate(resolve))
      await nextTick()
      if (underWay > 0 || overlay.value.shown) quiet = -1
    }
    noteSlip(document.body.textContent)
    for (const field of document.querySelectorAll<HTMLInputElement>('input, textarea')) noteSlip(field.value)
    // Vue ignores events that are no newer than their listener, and a set clock stands still.
    if (now) vi.setSystemTime(Date.now() + 1)
  }

  const isShown = (element: Element) => {
    for (let each: Element | null = element; each && each !== document.body; each = each.parentElement) {
      if ((each as HTMLElement).style?.display === 'none') return false
    }
    return true
  }

  const ownText = (element: Element) =>
    [element.textContent, element.getAttribute('aria-label'), element.getAttribute('placeholder')]
      .map((text) => text?.trim())
      .filter(Boolean) as string[]

  /** The innermost shown element with the text: the whole text if one has it, else one that contains it. */
  function find(text: string): HTMLElement {
    const elements = [...document.body.querySelectorAll('*')].filter(isShown)
    const found =
      elements.findLast((element) => ownText(element).includes(text)) ??
      elements.findLast((element) => ownText(element).some((each) => each.includes(text)))
    if (!found) throw new Error(`"${text}" is not shown. Shown is:\n${shownText()}`)
    return found as HTMLElement
  }

  function shownText(): string {
    const copy = document.body.cloneNode(true) as HTMLElement
    for (const hidden of copy.querySelectorAll('[style*="display: none"], style, script')) hidden.remove()
    const fields = copy.querySelectorAll('input, textarea')
    const values = [...document.body.querySelectorAll<HTMLInputElement>('input, textarea')].filter(isShown)
    fields.forEach((field, index) => {
      if (!['checkbox', 'radio', 'file'].includes(values[index]?.type))
        field.replaceWith(` ${values[index]?.value ?? ''} `)
    })
    return copy.textContent!.replace(/[ \n]+/g, ' ').trim()
  }

  if (as) {
    const account = sampleAccounts[accounts.indexOf(as)]
    const user = service.store.users.find(({ phone }) => phone === account.phone)!
    const reply = (await service.answer('/user/login', { phone: user.phone, pwd: user.pwd }, ''))!.body as any
    Object.assign(getLogin, { id: reply.id, ticket: reply.ticket, phone: reply.phone, num: reply.phone })
    if (reply.currentOrgId) {
      getLogin.teacherId = reply.teacherId
      await loadTeacherProfile(reply.currentOrgId, reply.orgTeacherId)
    }
  }
  await enter(state, inputs as object)
  await settle()

  return {
    service,
    /** The requests so far to a path, or all of them. */
    sent: (path?: string) => sent.filter((request) => !path || request.path === path).map((request) => request.params),
    /** From now on, replies have the second text wherever the service has the first. */
    reword(...texts: [string, string]) {
      rewording = texts
    },
    text: shownText,
    find,
    settle,
    screen: () => currentScreen.value?.state.name,
    /** What the shown screen was opened with. */
    inputs: () => currentScreen.value!.inputs,
    /** The open screens, from the first to the shown one. */
    history: () => openScreens.map(({ state }) => state.name),
    async go<To extends StateName>(name: To, ...given: Given<To>) {
      await go(name, ...given)
      await settle()
    },
    /** Opens a screen as another one asks for it; what this resolves with gets the answer when it comes. */
    async ask<To extends StateName>(name: To, ...given: Given<To>) {
      const asked = { hasLeft: false, answer: undefined as Answer<To> | undefined }
      ask(name, ...given).then((answer) => Object.assign(asked, { hasLeft: true, answer }))
      await settle()
      return asked
    },
    /** Answers in place of the shown screen. */
    async answer<Shown extends StateName>(name: Shown, value: Answer<Shown>) {
      expect(currentScreen.value!.state.name).toBe(name)
      // Not awaited: what is made of the answer can be refused.
      controlsOf<Shown>(currentScreen.value!).answer(value).catch(tellError)
      await settle()
    },
    async tap(text: string) {
      const found = find(text)
      // A form is sent only by a click on the button itself.
      ;(found.closest('button') ?? found).click()
      await settle()
    },
    /**
     * Types into the field with the placeholder or label, as hands do: a tap puts the caret before the value, a number is
     * typed over it key by key, and words take the place of all that stood there. Then the field is left.
     */
    async type(label: string, value: string) {
      const found = find(label)
      const field = (
        found.matches('input, textarea')
          ? found
          : (found.closest('.van-cell') ?? found.closest('label'))?.querySelector('input, textarea')
      ) as HTMLInputElement | undefined
      expect(field, `a field "${label}"`).toBeTruthy()
      await typeInto(field!, value)
      field!.dispatchEvent(new Event('change', { bubbles: true }))
      field!.blur()
      await settle()
    },
    /** Turns the wheel with the label to the text. */
    async turn(label: string, text: string) {
      const heading = find(label)
      const column = [...heading.parentElement!.children].indexOf(heading)
      const options = document.querySelectorAll('.van-picker-column')[column].querySelectorAll('li')
      const option = [...options].find(({ textContent }) => textContent === text)
      expect(option, `"${text}" on the wheel "${label}"`).toBeTruthy()
      option!.click()
      await settle()
    },
    /** The phone is taken up again at that time. */
    async sleepUntil(moment: string) {
      vi.setSystemTime(new Date(moment))
      document.dispatchEvent(new Event('visibilitychange'))
      await settle()
    },
    async back() {
      // Not awaited: the screen may ask before it is left.
      pressBack().catch(tellError)
      await settle()
    },
  }
}
