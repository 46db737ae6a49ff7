import type { OrgTeacher, Teacher, User } from './records'
import { Store } from './store'

/** Thrown by an action that understood the request and refuses it. */
export class Refused extends Error {
  constructor(
    message: string,
    readonly code = 'REFUSED',
  ) {
    super(message)
  }
}

/** Thrown by an action that needs a sign-in and has none. */
export class NotSignedIn extends Error {}

/** What an action knows beside its parameters. */
export class Context {
  constructor(
    readonly service: Service,
    private ticket: string,
  ) {}

  get store(): Store {
    return this.service.store
  }

  get now(): Date {
    return this.service.now()
  }

  /** The signed-in user; without one the request is refused. */
  get user(): User {
    const user = this.store.users.get(this.service.tickets.get(this.ticket))
    if (!user) throw new NotSignedIn()
    return user
  }

  get teacher(): Teacher | undefined {
    const { id } = this.user
    return this.store.teachers.find((teacher) => teacher.userId === id)
  }

  /** The caller's place in an institution; those who have none there are refused. */
  memberOf = (orgId: unknown): OrgTeacher => {
    const { teacher } = this
    const member = this.store.orgTeachers.find(
      (each) => each.orgId === Number(orgId) && each.teacherId === teacher?.id && !each.isDismissed,
    )
    if (!member) throw new Refused('您不是该机构的老师')
    return member
  }

  /** Refuses a caller who holds none of the tags in the institution. */
  requireTag = (orgId: unknown, ...tags: string[]): OrgTeacher => {
    const member = this.memberOf(orgId)
    if (!tags.some((tag) => member.tags.includes(tag))) throw new Refused('您尚无此权限，请联系机构管理老师!')
    return member
  }
}

type Params = any
export type Action = (params: Params, context: Context) => unknown

/** A module of the paths is a file, or a folder of files where it is large. */
const files = import.meta.glob<Record<string, Action>>('./paths/**/*.ts', { eager: true, import: 'default' })

const actions = new Map<string, Action>()
for (const [file, itsActions] of Object.entries(files)) {
  const module = /^\.\/paths\/(\w+)/.exec(file)![1]
  for (const [name, action] of Object.entries(itsActions)) actions.set(`/${module}/${name}`, action)
}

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
  readonly now: () => Date
  #interventions = new Map<string, { refuse: string } | 'cut'>()

  constructor({ seed, now = () => new Date() }: Options = {}) {
    this.now = now
    seed?.(this.store, now())
  }

  signIn(user: User): string {
    const ticket = crypto.randomUUID()
    this.tickets.set(ticket, user.id)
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

  /** What is to happen to a request in place of an answer; each intervention counts once. */
  intervene(path: string) {
    const intervention = this.#interventions.get(path)
    this.#interventions.delete(path)
    return intervention
  }

  /** Answers one request; nothing when the connection is to break off. */
  async answer(path: string, params: unknown, ticket: string): Promise<Reply | undefined> {
    const intervention = this.intervene(path)
    if (intervention === 'cut') return undefined
    if (intervention) return { status: 200, body: { errorMsg: intervention.refuse, error: 'REFUSED' } }
    const action = actions.get(path)
    if (!action) return { status: 200, body: { errorMsg: `本地服务还没有 ${path}`, error: 'UNKNOWN_PATH' } }
    try {
      const body = await action(params, new Context(this, ticket))
      // A copy, as it would be after its way over the network.
      return { status: 200, body: JSON.parse(JSON.stringify(body ?? null)) }
    } catch (error) {
      if (error instanceof Refused) return { status: 200, body: { errorMsg: error.message, error: error.code } }
      if (error instanceof NotSignedIn) return { status: 401, body: { message: '登录已失效' } }
      console.error(path, error)
      return { status: 500, body: { message: '服务出错' } }
    }
  }
}
