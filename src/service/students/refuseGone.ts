import { Refusal } from '@/service/remote/requests'

interface Choices<Student> {
  /** What each of the students has been given, such as "费用". */
  what: string
  students: readonly Student[]
  /** Whether the service still offers what this one has. */
  isOffered: (student: Student) => Promise<boolean>
  takeOut: (student: Student) => void
}

/**
 * Takes those students out of a choice whose part in it is gone by now, and gives a refusal that names them: a colleague
 * may have refunded a charge, or settled a missed class hour.
 */
async function takeOutGone<Student extends { stuName: string }>(choices: Choices<Student>) {
  const { what, students, isOffered, takeOut } = choices
  const offered = await Promise.all(students.map(isOffered))
  const gone = students.filter((_, index) => !offered[index])
  if (!gone.length) return
  for (const student of gone) takeOut(student)
  const names = gone.map(({ stuName }) => stuName).join('、')
  return new Refusal(`${names}的${what}已不可用，现已取消选择，请重新选择。`, '', {})
}

/** To be called before what was chosen on an earlier visit is used. */
export async function refuseGone<Student extends { stuName: string }>(choices: Choices<Student>): Promise<void> {
  const refusal = await takeOutGone(choices)
  if (refusal) throw refusal
}

/** Waits for a deed with several students. The service's own refusal may not say because of whom. */
export async function sendChosen<Student extends { stuName: string }>(
  deed: Promise<unknown>,
  choices: Choices<Student>,
): Promise<void> {
  try {
    await deed
  } catch (error) {
    throw (error instanceof Refusal && (await takeOutGone(choices).catch(() => undefined))) || error
  }
}
