/*
 * Keeps text entries in IndexedDB, encrypted with AES-GCM, or in a plain map where `memory`
 * exists. Calls share one database connection, but each request gets its own transaction from
 * `entries`. The key is made on first use and stored beside the entries, which can't be read
 * without it.
 */
import type { ProtectedStorePlugin } from './protectedStore'

/**
 * The `iv` isn't secret, but decryption needs the very one that encrypted the data.
 */
interface Entry {
  iv: Uint8Array<ArrayBuffer>
  data: ArrayBuffer
}

/** Pages without a database or, on plain http, without encryption remember their entries until they are closed. */
const memory =
  'indexedDB' in globalThis && globalThis.crypto?.subtle !== undefined ? undefined : new Map<string, string>()

const resultOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

let database: Promise<IDBDatabase> | undefined

async function entries(mode: IDBTransactionMode = 'readwrite'): Promise<IDBObjectStore> {
  if (!database) {
    const opening = indexedDB.open('protected', 1)
    opening.onupgradeneeded = () => opening.result.createObjectStore('entries')
    // The promise is stored before it is awaited, so calls that overlap share one opening.
    database = resultOf(opening)
  }
  return (await database).transaction('entries', mode).objectStore('entries')
}

/** Lies beside the entries; the browser uses it for the page, but never gives it out. */
const keyName = ' key'

async function encryptionKey(): Promise<CryptoKey> {
  const known = await resultOf((await entries('readonly')).get(keyName))
  if (known) return known
  // `false` makes the key non-extractable: scripts can use it but not read its bytes.
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt'])
  await resultOf((await entries()).put(made, keyName))
  return made
}

export const get: ProtectedStorePlugin['get'] = async ({ key }) => {
  if (memory) return { value: memory.get(key) ?? null }
  const entry: Entry | undefined = await resultOf((await entries('readonly')).get(key))
  if (!entry) return { value: null }
  const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: entry.iv }, await encryptionKey(), entry.data)
  return { value: new TextDecoder().decode(text) }
}

export const set: ProtectedStorePlugin['set'] = async ({ key, value }) => {
  if (memory) return void memory.set(key, value)
  // AES-GCM must not repeat an `iv` under the same key, so each write draws a new one.
  const iv = crypto.getRandomValues(new Uint8Array(12))
  const data = await crypto.subtle.encrypt(
    { name: 'AES-GCM', iv },
    await encryptionKey(),
    new TextEncoder().encode(value),
  )
  // The transaction is opened only after encrypting, since IndexedDB ends one that idles during
  // other awaited work.
  await resultOf((await entries()).put({ iv, data } satisfies Entry, key))
}

export const remove: ProtectedStorePlugin['remove'] = async ({ key }) => {
  if (memory) return void memory.delete(key)
  await resultOf((await entries()).delete(key))
}
