import { dateToStr } from '@/service/values/days'
import type { Org } from '../records'
import { Store } from '../store'
import { seedActivities } from './activities'
import { seedAddresses } from './addresses'
import { seedCatalogue } from './catalogue'
import { seedExams } from './exams'
import { seedExpenses } from './expenses'
import { seedFeed } from './feed'
import { seedFollowUps } from './followUps'
import { seedHeadquarters } from './headquarters'
import { seedHelp } from './help'
import { seedHomework } from './homework'
import { type InstitutionPlan, mainInstitution, secondInstitution } from './institutions'
import { seedLeads } from './leads'
import { seedMall } from './mall'
import { seedMatches } from './matches'
import { seedMessages } from './messages'
import { seedNeighbours } from './neighbours'
import { seedBirthdays, seedNotices } from './notices'
import { seedPayments } from './payments'
import { seedPeople } from './people'
import { seedPhrases } from './phrases'
import { seedPreparation } from './preparation'
import { seedPublicity } from './publicity'
import { seedReleases } from './releases'
import { seedStaff } from './staff'
import { seedStudents } from './students'
import { seedTrials } from './trials'
import { seedWorks } from './works'

/** Each subject adds its sample data to an institution that has its people, classes and students; in this order. */
const subjects: ((store: Store, org: Org, today: string) => void)[] = [
  // One a line.
  seedWorks,
  seedPhrases,
  seedPreparation,
  seedLeads,
  seedFollowUps,
  seedPayments,
  seedTrials,
  seedExpenses,
  seedHomework,
  seedHeadquarters,
  seedPublicity,
  // Last, as it tells of the others.
  seedMessages,
  seedNotices,
  seedBirthdays,
  seedActivities,
  seedFeed,
  seedStaff,
]

/** One institution that a school would recognise, and a second, smaller one with the same headmaster. */
function schoolOn(today: string): Store {
  const store = new Store()
  const plans: InstitutionPlan[] = [mainInstitution, secondInstitution]
  seedPeople(store).forEach((org, index) => {
    const classes = seedCatalogue(store, org, plans[index], today)
    seedStudents(store, org, plans[index], classes, today)
    for (const seedSubject of subjects) seedSubject(store, org, today)
  })
  seedReleases(store)
  seedHelp(store, today)
  seedNeighbours(store, today)
  const [main] = store.orgs
  seedExams(store, main, today)
  seedMatches(store, [...store.orgs][0], today)
  seedMall(store, today)
  seedAddresses(store)
  return store
}

/** Every test begins with the sample data, and to copy them is much quicker than to make them. */
const schools = new Map<string, Store>()

export function seed(store: Store, now: Date) {
  const today = dateToStr(now)
  if (!schools.has(today)) schools.set(today, schoolOn(today))
  store.copyFrom(schools.get(today)!)
}
