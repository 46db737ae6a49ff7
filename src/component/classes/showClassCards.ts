import { showOver } from '@/app/overlays'
import type { Id } from '@/records/id'
import { req } from '@/service/remote/requests'
import ClassCards from './ClassCards.vue'

export interface ClassCard {
  classhourId: Id
  /** The last one of its class. */
  lastClassHour?: boolean
  buttons: string[]
}

/** Shows the class behind each class hour; resolves with the button that was tapped and its card, if any was. */
export async function showClassCards<Card extends ClassCard>(cards: Card[]) {
  const classes = await Promise.all(cards.map(({ classhourId }) => req('/jigou/getClass', { classhourId })))
  return showOver<{ card: Card; button: string }>(ClassCards, { cards, classes })
}
