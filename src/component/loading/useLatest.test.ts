/*
 * Settles promises by hand in another order than they were asked in, and collects in `heard` what
 * `latest` lets through. The effect scope takes the place of a component, since `useLatest`
 * registers a dispose hook.
 */
import { expect, test } from 'vitest'
import { effectScope } from 'vue'
import { useLatest } from './useLatest'

test('only the newest question is answered, also when an older reply or error comes later', async () => {
  const scope = effectScope()
  const latest = scope.run(useLatest)!
  const heard: string[] = []
  const ask = () => {
    let resolve!: (reply: string) => void
    let reject!: (error: string) => void
    const question = new Promise<string>((...settle) => {
      ;[resolve, reject] = settle
    })
    latest(question).then(
      (reply) => heard.push(reply),
      (error) => heard.push(error),
    )
    return { resolve, reject }
  }
  const settle = () => new Promise((resolve) => setTimeout(resolve))

  const [first, second, third] = [ask(), ask(), ask()]
  third.resolve('third')
  await settle()
  first.resolve('first')
  second.reject('second')
  await settle()
  expect(heard).toEqual(['third'])

  const failing = ask()
  failing.reject('failed')
  await settle()
  const tooLate = ask()
  // Stopping the scope runs that hook, which raises `newest` from 5 to 6, so the fifth question no
  // longer matches its own number.
  scope.stop()
  tooLate.reject('too late')
  await settle()
  expect(heard).toEqual(['third', 'failed'])
})
