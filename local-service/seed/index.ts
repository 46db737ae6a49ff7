import type { Store } from '../store'
import { seedPeople } from './people'

/** One institution that a school would recognise, and a second, smaller one with the same headmaster. */
export function seed(store: Store, _now: Date) {
  seedPeople(store)
}
