import type { BirthdayCard, Id } from '../../records'
import type { Store } from '../../store'

/** In the order of their numbers, from 1. */
export const cardNames = ['甜蜜蛋糕', '缤纷气球', '惊喜礼物', '星空许愿']

/** The card for a student's birthday on that day. */
export const cardFor = (store: Store, enrollId: Id, day: string): BirthdayCard | undefined =>
  store.birthdayCards.where('enrollId', enrollId).find((card) => card.day === day)
