import * as v from 'valibot'
import type { Contract } from '#contracts/contract'
import { Context, Failed, NotSignedIn, Refused } from './context'
import type { User } from './records'
import { requireBelonging } from './rules/values/sentIds'
import { Store } from './store'

/** `Actions` holds each one to its contract. */
type Action = (params: unknown, context: Context) => unknown

/** A module of the paths is a file, or a folder of files where it is large. */
const files = import.meta.glob<Record<string, Action>>(['./paths/**/*.ts', '!**/*.test.ts'], {
  eager: true,
  import: 'default',
})

const actions = new Map<string, Action>()
for (const [file, itsActions] of Object.entries(files)) {
  const module = /^\.\/paths\/(\w+)/.exec(file)![1]
  for (const [name, action] of Object.entries(itsActions)) actions.set(`/${module}/${name}`, action)
}

const contractFiles = import.meta.glob<{ default?: Record<string, Contract> }>(
  ['../contracts/**/*.ts', '!**/*.test.ts'],
  { eager: true },
)
export const contracts = new Map(Object.values(contractFiles).flatMap((file) => Object.entries(file.default ?? {})))

export const knownPaths = [...actions.keys()]

export interface Reply {
  status: number
  body: unknown
}

interface Options {
  seed?: (store: Store, now: Date) => void
  now?: () => Date
}

/** The institution's remote service, with its records in memory. */
export class Service {
  readonly store = new Store()
  readonly tickets = new Map<string, number>()
  /** The last SMS code by phone number. */
  readonly codes = new Map<string, string>()
  /** What went wrong through no user's fault: requests against their contract, and actions that threw. */
  readonly faults: string[] = []
  readonly now: () => Date
  #interventions = new Map<string, { refuse: string } | 'cut' | 'lose'>()

  constructor({ seed, now = () => new Date() }: Options = {}) {
    this.now = now
    seed?.(this.store, now())
  }

  signIn(user: User): string {
    const ticket = crypto.randomUUID()
    this.tickets.set(ticket, user.id)
    delete user.isUnclaimed
    return ticket
  }

  /** The next request to the path is refused with the text. */
  refuseNext(path: string, text: string) {
    this.#interventions.set(path, { refuse: text })
  }

  /** The connection of the next request to the path breaks off. */
  cutNext(path: string) {
    this.#interventions.set(path, 'cut')
  }

  /** The next request to the path is carried out, and its reply is lost on the way. */
  loseNext(path: string) {
    this.#interventions.set(path, 'lose')
  }

  /** The parameters as the path's contract reads them; a request that doesn't keep to it is refused. */
  #received(path: string, contract: Contract, params: unknown): object {
    const { success, output, issues } = v.safeParse(contract.params, params)
    if (success) return output as object
    const breaches = issues.map((issue) => `${v.getDotPath(issue) ?? ''}: ${issue.message}`).join('; ')
    this.faults.push(`${path} ${breaches}`)
    throw new Refused(`请求参数有误（${breaches}）`, 'BAD_PARAMS')
  }

  /** Answers one request; nothing when the connection is to break off. A path exists by its contract and its action. */
  answer(path: string, params: unknown, ticket: string): Promise<Reply | undefined> {
    return this.carryOut(path, ticket, (context) => {
      const contract = contracts.get(path)
      const action = actions.get(path)
      if (!contract || !action) throw new Refused(`本地服务还没有 ${path}`, 'UNKNOWN_PATH')
      const sent = this.#received(path, contract, params)
      requireBelonging(context, sent)
      return action(sent, context)
    })
  }

  /** Turns what comes of a request into its reply; by itself only for the upload that is a form, not JSON. */
  async carryOut(path: string, ticket: string, act: (context: Context) => unknown): Promise<Reply | undefined> {
    // Each intervention counts once.
    const intervention = this.#interventions.get(path)
    this.#interventions.delete(path)
    if (intervention === 'cut') return undefined
    if (intervention === 'lose') return void (await this.carryOut(path, ticket, act))
    if (intervention) return { status: 200, body: { errorMsg: intervention.refuse, error: 'REFUSED' } }
    try {
      const body = await act(new Context(this, ticket))
      // A copy, as it would be after its way over the network.
      return { status: 200, body: JSON.parse(JSON.stringify(body ?? null)) }
    } catch (error) {
      if (error instanceof Failed) return { status: 409, body: { message: error.message } }
      if (error instanceof Refused) return { status: 200, body: { errorMsg: error.message, error: error.code } }
      if (error instanceof NotSignedIn) return { status: 401, body: { message: '登录已失效' } }
      console.error(path, error)
      this.faults.push(`${path} ${error}`)
      return { status: 500, body: { message: '服务器出错' } }
    }
  }
}
