/*
 * Sends requests to all paths of the service over one seeded store and checks what each path owes:
 * no endless loop, no status 500, and no change to the store by a write that refuses. `castOf`
 * picks one row per table that belong together, and likely requests are made from these. Getters
 * on the store note which tables a request reads, so that `putStoreBack` restores just those.
 * `tryOut` joins the two: it sends, measures and restores, one request after another. The tests
 * share the store, so each must begin by putting it back.
 */
import { createContext, Script } from 'node:vm'
import * as v from 'valibot'
import { expect, test, vi } from 'vitest'
import { moneyRequests } from '../test/service/moneyRequests'
import { type Cast, requestMaker, spoilt } from '../test/service/oddRequests'
import { seed } from './seed'
import { sampleAccounts } from './seed/people'
import { Random } from './seed/random'
import { contracts, knownPaths, type Reply, Service } from './service'
import { Table } from './store'

type Row = Cast[string]

const now = new Date(2025, 2, 12, 10)
const service = new Service({ seed, now: () => now })
const { store } = service
/**
 * Collected before the getters below replace these properties, so that looking for the cast counts
 * as no request's work.
 */
const tables = Object.entries(store).filter((entry): entry is [string, Table<Row>] => entry[1] instanceof Table)
/**
 * Chosen by position, the first and the fifth account: reordering `sampleAccounts` changes who
 * they are.
 */
const [headmaster, , , , newcomer] = sampleAccounts.map(
  ({ phone }) => store.users.find((user) => user.phone === phone)!,
)

/** Records that belong together, around the headmaster and a student in a class. */
function castOf(): Cast {
  const teacher = store.teachers.find(({ userId }) => userId === headmaster.id)!
  const [{ id: placeId, orgId }] = store.orgTeachers.where('teacherId', teacher.id)
  const [inClass] = store.classStudents
  const known = new Set<unknown>([headmaster.id, teacher.id, placeId, orgId, ...Object.values(inClass)])
  // `known` also holds all values of `inClass`, and a small number among them could match by
  // accident, so numbers up to 1000 don't count.
  const isKnownId = (value: unknown) => typeof value === 'number' && value > 1000 && known.has(value)
  // A row whose own id is known, with two known references, scores 3 + 10 = 13; a row with three
  // references but an unknown id scores 3.
  const closeness = (row: Row) => Object.values(row).filter(isKnownId).length + (known.has(row.id) ? 10 : 0)
  const cast: Cast = {}
  // Each chosen row makes its id known for the tables after it, so the order of the tables affects
  // the choice.
  for (const [name, table] of tables) {
    const [row] = [...table].sort((a, b) => closeness(b) - closeness(a))
    if (!row) continue
    cast[name] = structuredClone(row)
    known.add(row.id)
    if (name === 'orgs') known.add(row.addressId)
  }
  return cast
}

const cast = castOf()
const likelyRequest = requestMaker(cast, now)
const soundRequests = moneyRequests(store, store.orgTeachers.get(cast.orgTeachers.id)!, now)

/** Gives a test of whether anything in the value was changed, which puts it back as it was. */
function keeperOf(value: object): () => boolean {
  // One entry for each object or array within the value, at whatever depth. Values are kept by
  // reference, which is enough because a nested object has an entry of its own. The walk doesn't
  // look for cycles, so rows must not contain any.
  const kept: [Record<string, unknown>, string[], unknown[]][] = []
  const keep = (each: unknown) => {
    if (!each || typeof each !== 'object') return
    kept.push([each as never, Object.keys(each), Object.values(each)])
    Object.values(each).forEach(keep)
  }
  keep(value)
  return () => {
    let wasChanged = false
    for (const [record, fields, values] of kept) {
      let count = 0
      let isSame = true
      // An added field that holds undefined compares as equal, since `values` has nothing at that
      // place; the count on the next line reveals it.
      for (const field in record) isSame &&= record[field] === values[count++]
      if (isSame && count === fields.length) continue
      wasChanged = true
      for (const field in record) delete record[field]
      // Deleting elements leaves an array's length as it was, so one that had grown would stay too
      // long.
      if (Array.isArray(record)) record.length = 0
      Object.assign(record, Object.fromEntries(fields.map((field, index) => [field, values[index]])))
    }
    return wasChanged
  }
}

/** Of the tables that a request has touched: each puts its table back, and says whether that was needed. */
const touched = new Set<() => boolean>()
/** How often a table was looked at: the more, the further a request has got. */
let looks = 0
for (const [name, seeded] of tables) {
  // Taken while the rows are still as seeded, for the case that the table has to be built anew.
  const texts = JSON.stringify([...seeded])
  let table = seeded
  let rows = [...table]
  let putRowsBack = keeperOf(rows)
  // If the same row objects stand in the same order, it is enough to restore their fields.
  // Otherwise a row was added, removed or replaced, and a new table is filled from the text;
  // `rows` and the keeper must then be renewed, as they refer to the old objects.
  const putBack = () => {
    let index = 0
    let hasSameRows = true
    for (const row of table) hasSameRows &&= row === rows[index++]
    if (hasSameRows && index === rows.length) return putRowsBack()
    table = new Table(store.newId)
    rows = JSON.parse(texts).map((row: Row) => table.add(row))
    putRowsBack = keeperOf(rows)
    return true
  }
  // A getter, because `putBack` may exchange `table`, and later reads must find the new one.
  Object.defineProperty(store, name, {
    get() {
      touched.add(putBack)
      looks++
      return table
    },
  })
}

function putStoreBack(): boolean {
  // Maps over all of them before looking for true; stopping at the first change would leave the
  // other tables unrestored.
  const wasChanged = [...touched].map((putBack) => putBack()).includes(true)
  touched.clear()
  return wasChanged
}

// Only a script can be stopped in the middle of an endless loop.
const sandbox = createContext({})
const script = new Script('run()')

/** Sends each request to the store as it was seeded, and holds it to what every path owes. */
async function tryOut(path: string, requests: unknown[], user = headmaster) {
  const ticket = service.signIn(user)
  const isWrite = contracts.get(path)!.kind !== 'read'
  const fail = (what: string, sent: string) => expect.fail(`${path} ${what}, on ${sent.slice(0, 1500)}`)
  // Each request is parsed again from its text, so an action that alters its parameters can't
  // affect another request or the message of a failure.
  const texts = requests.map((request) => JSON.stringify(request))
  const tried: { answer: Promise<Reply | undefined>; wasChanged: boolean; depth: number }[] = []
  putStoreBack()
  service.faults.length = 0
  sandbox.run = () => {
    for (const sent of texts) {
      looks = 0
      const answer = service.answer(path, JSON.parse(sent), ticket)
      // Measured as soon as the call returns its promise, so both values cover what the action
      // does before it first waits. For a read nothing is compared.
      tried.push({ answer, depth: looks, wasChanged: isWrite && putStoreBack() })
    }
  }
  try {
    script.runInContext(sandbox, { timeout: 20_000 })
  } catch {
    // An answer is added to `tried` only when its call has returned, so the length is the index of
    // the request that was running when time ran out.
    fail('hangs', texts[tried.length])
  }

  const replies = await Promise.all(tried.map(({ answer }) => answer))
  return replies.map((reply, index) => {
    const refusal = (reply!.body as { errorMsg?: string } | null)?.errorMsg
    if (reply!.status === 500) fail(`breaks (${service.faults[0]})`, texts[index])
    if (refusal && tried[index].wasChanged) fail(`changes the store and refuses ("${refusal}")`, texts[index])
    return { refusal, depth: tried[index].depth }
  })
}

/** An accepted request, or else the one that got furthest. */
async function bestRequest(path: string, schema: v.GenericSchema): Promise<object | undefined> {
  // A fixed seed, so each run makes the same requests.
  const random = new Random(1)
  let greatestDepth = 0
  let best: object | undefined
  // Climbs towards acceptance in up to eight rounds of ten. Once there is a best request, about
  // four in ten fields of a fresh one are laid over it; a mixture that breaks the schema gives way
  // to the fresh one.
  for (let round = 0; round < 8; round++) {
    const requests = Array.from({ length: 10 }, () => {
      const fresh = likelyRequest(path, schema, random)
      const someFields = Object.entries(fresh ?? {}).filter(() => random.next() < 0.4)
      const mixed = { ...best, ...Object.fromEntries(someFields) }
      return best && v.is(schema, mixed) ? mixed : fresh
    }).filter((request) => request !== undefined)
    for (const [index, { refusal, depth }] of (await tryOut(path, requests)).entries()) {
      if (!refusal) return requests[index]
      // An equal depth replaces the best too, which keeps the search moving when no request gets
      // further.
      if (depth < greatestDepth) continue
      greatestDepth = depth
      best = requests[index]
    }
  }
  return best
}

test('every contract has its action, and every action its contract', () => {
  expect([...knownPaths].sort()).toEqual([...contracts.keys()].sort())
})

test.each(Object.entries(soundRequests))('%s starts from requests that move money', async (path, requests) => {
  const books = () => JSON.stringify([...store.cashFlow, ...store.examCandidates, ...store.orders])
  for (const request of requests) {
    // Each request must move money by itself, not on top of what the one before it did.
    putStoreBack()
    const before = books()
    const reply = await service.answer(path, structuredClone(request), service.signIn(headmaster))
    expect(Object(reply!.body).errorMsg).toBeUndefined()
    expect(books() === before, 'the books are as they were').toBe(false)
  }
})

test.each([...contracts.keys()])(
  '%s answers or refuses odd requests, and a refusal changes nothing',
  async (path) => {
    vi.spyOn(console, 'error').mockImplementation(() => {})
    const { params: schema } = contracts.get(path)!
    expect(await tryOut(path, ['abc'])).toMatchObject([{ refusal: expect.stringContaining('请求参数有误') }])
    // Paths without prepared requests get one from the search, which may find none; the
    // expectation below reports that.
    for (const request of soundRequests[path] ?? [await bestRequest(path, schema)]) {
      expect(
        request,
        'a request that keeps to the contract; test/service/oddRequests.ts may lack a value for it',
      ).toBeDefined()
      // The newcomer may be accepted or refused; this only has to pass the checks inside `tryOut`.
      await tryOut(path, [request], newcomer)
      // What breaks the contract never reaches the action.
      await tryOut(
        path,
        [...spoilt(request)].filter((odd) => v.is(schema, odd)),
      )
    }
  },
  60_000,
)
