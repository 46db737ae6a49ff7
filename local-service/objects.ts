import { dateToStr } from '@/service/values/days'

export interface StoredObject {
  body: Buffer
  type: string
}

interface PartedUpload {
  key: string
  type: string
  parts: Map<number, Buffer>
}

const randomText = () => crypto.randomUUID().replaceAll('-', '')

/** The cloud storage where pictures, voices and videos lie, with its objects in memory. */
export class ObjectStorage {
  readonly objects = new Map<string, StoredObject>([
    // The switch that lets guests in.
    ['tiYanServer.txt', { body: Buffer.from('true'), type: 'text/plain' }],
  ])
  readonly uploads = new Map<string, PartedUpload>()
  /** The keys that each issued signature opens for writing. */
  #signatures = new Map<string, string[]>()

  /** A signature that lets its holder write the objects with the given keys. */
  sign(keys: string[]): string {
    const now = Math.floor(Date.now() / 1000)
    const time = `${now};${now + 3600}`
    const signature = `q-sign-algorithm=sha1&q-ak=local&q-sign-time=${time}&q-key-time=${time}&q-header-list=&q-url-param-list=&q-signature=${randomText()}`
    this.#signatures.set(signature, keys)
    return signature
  }

  mayWrite(signature: string | undefined, key: string): boolean {
    return this.#signatures.get(signature ?? '')?.includes(key) ?? false
  }

  startParts(key: string, type: string): string {
    const id = randomText()
    this.uploads.set(id, { key, type, parts: new Map() })
    return id
  }

  remove(key: string) {
    this.objects.delete(key)
    for (const [id, upload] of this.uploads) if (upload.key === key) this.uploads.delete(id)
  }
}

export const objectStorage = new ObjectStorage()

/** Under this path lie the objects; the app's settings name it as the storage's host. */
export const objectPath = '/storage/upload/'

/** A new object's key: day, owner and a name of its own. */
export function newKey(day: Date, userId: number, folder: string, ending: string): string {
  return [dateToStr(day), 'user', userId, folder, `${randomText()}.${ending}`].filter(Boolean).join('/')
}
