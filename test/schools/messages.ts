import type { Message, MessageBody } from '#service/records/index'
import type { Store } from '#service/store'

/** A sample account's place in the main institution: 1 headmaster, 2 academic, 3 teaching, 4 recruitment. */
export const memberNo = (store: Store, account: 1 | 2 | 3 | 4) =>
  store.orgTeachers.find(({ phone }) => phone === `1380000000${account}`)!

/** The last message of a type that the headmaster got, of those that pass the test. */
export const lastMessage = (store: Store, type: MessageBody['type'], test = (_: Message) => true) =>
  store.messages.where('orgTeacherId', memberNo(store, 1).id).findLast((each) => each.body.type === type && test(each))!
