/*
 * Writes a secret through the page's own module, then looks into IndexedDB directly to see what is
 * really stored. The reload between writing and reading drops all that the page held in memory.
 */
import { expect, test } from 'vitest'
import { useBrowser } from './browser'

const browser = useBrowser()

test('a browser keeps a secret over a reload, encrypted with a key that it never gives out', async () => {
  const page = await browser.openPage('/pieces')
  const store = (run: string) => page.evaluate(`load('plugins/protectedStore').then(async (store) => { ${run} })`)

  await store(`await store.writeProtected('note', 'secret')`)
  await page.reload()
  expect(await store(`return store.readProtected('note')`)).toBe('secret')

  const [key, entry] = await page.evaluate(async () => {
    const result = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => {
        request.onsuccess = () => resolve(request.result)
      })
    const database = await result(indexedDB.open('protected'))
    // The values come in the order of their keys, and the test relies on the crypto key coming
    // before the entry. Only plain values are handed back to the test.
    const [key, entry] = await result(database.transaction('entries').objectStore('entries').getAll())
    return [{ isGivenOut: key.extractable }, new TextDecoder().decode(entry.data)] as const
  })
  expect(key).toEqual({ isGivenOut: false })
  expect(entry).not.toContain('secret')

  await store(`await store.removeProtected('note')`)
  expect(await store(`return store.readProtected('note')`)).toBeNull()
})
