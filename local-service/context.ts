import type { Path, ReceivedOf, ReplyOf } from '#contracts/index'
import type { OrgTeacher, Teacher, User } from './records'
import { placesOf } from './rules/staff/members'
import { heldTags } from './rules/staff/rights'
import type { Service } from './service'
import type { Store } from './store'

/** Thrown by an action that understood the request and refuses it. */
export class Refused extends Error {
  constructor(
    message: string,
    readonly code = 'REFUSED',
  ) {
    super(message)
  }
}

/** A refusal that the service gives as a failed exchange with a `message`. */
export class Failed extends Refused {}

/** Thrown by an action that needs a sign-in and has none. */
export class NotSignedIn extends Error {}

const noRight = '您尚无此权限，请联系机构管理老师!'

/** What an action knows beside its parameters. */
export class Context {
  constructor(
    readonly service: Service,
    readonly ticket: string,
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

  /** Refuses a request that is made in another user's name. */
  requireSelf = (userId: number): void => {
    if (userId !== this.user.id) throw new Refused('不能代替其他用户操作')
  }

  /** As `requireSelf`, for the id of a place in an institution. */
  requireOwnPlace = (orgTeacherId: number): void => {
    const isOwn = placesOf(this.store, this.teacher).some(({ id }) => id === orgTeacherId)
    if (!isOwn) throw new Refused('不能代替其他老师操作')
  }

  /** The caller's place in an institution; those who have none there are refused. */
  memberOf = (orgId: unknown): OrgTeacher => {
    const member = placesOf(this.store, this.teacher).find((place) => place.orgId === Number(orgId))
    if (!member) throw new Refused('您不是该机构的老师')
    return member
  }

  /** As `memberOf`, for what concerns students, their parents and their fees: a member without any right is refused. */
  staffOf = (orgId: unknown): OrgTeacher => {
    const member = this.memberOf(orgId)
    if (!member.tags.length && !member.isKaoJiAdmin) throw new Refused(noRight)
    return member
  }

  /** Refuses a caller who holds none of the tags in the institution. */
  requireTag = (orgId: unknown, ...tags: string[]): OrgTeacher => {
    const member = this.memberOf(orgId)
    const held = heldTags(member)
    if (!tags.some((tag) => held.includes(tag))) throw new Refused(noRight)
    return member
  }
}

/** Actions of one module of the paths, each as its contract says: `export default { … } satisfies Actions<'classroom'>`. */
export type Actions<Module extends string> = {
  [P in Path as P extends `/${Module}/${infer Name}` ? Name : never]?: (
    params: ReceivedOf<P>,
    context: Context,
  ) => ReplyOf<P> | Promise<ReplyOf<P>>
}
