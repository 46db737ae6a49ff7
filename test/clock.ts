/** What the clock shows at the start of every test that sets no other time: a Wednesday morning. */
export const testsBeginAt = new Date('2026/12/16 10:30')

/** Lets the clock run on from the time. It needs nothing around it, so that a page in a browser can be given it too. */
export function startClockAt(time: number) {
  const RealDate = Date.prototype.constructor as DateConstructor
  const ahead = time - RealDate.now()
  const now = () => RealDate.now() + ahead
  globalThis.Date = new Proxy(RealDate, {
    construct: (_, given, kind) => Reflect.construct(RealDate, given.length > 0 ? given : [now()], kind),
    get: (_, name) => (name === 'now' ? now : Reflect.get(RealDate, name)),
  })
}

/** By how many milliseconds the clock is ahead of the real one. */
export const clockAhead = () => Date.now() - (Date.prototype.constructor as DateConstructor).now()
