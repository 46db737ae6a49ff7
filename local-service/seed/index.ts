import { dayOf } from '../rules/days'
import type { Store } from '../store'
import { seedCatalogue } from './catalogue'
import { type InstitutionPlan, mainInstitution, secondInstitution } from './institutions'
import { seedPeople } from './people'
import { seedStudents } from './students'
import { seedWorks } from './works'

/** One institution that a school would recognise, and a second, smaller one with the same headmaster. */
export function seed(store: Store, now: Date) {
  const today = dayOf(now)
  const plans: InstitutionPlan[] = [mainInstitution, secondInstitution]
  seedPeople(store).forEach((org, index) => {
    const classes = seedCatalogue(store, org, plans[index], today)
    seedStudents(store, org, plans[index], classes, today)
    seedWorks(store, org, today)
  })
}
