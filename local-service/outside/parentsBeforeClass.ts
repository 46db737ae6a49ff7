/*
 * Plays parents before a lesson, who ask for leave or promise to come, and who see the previews
 * pushed to them. Both buttons share one form and go through one function, which checks the lesson
 * and stores the answer on the child's attendance entry. Asking for leave then also notifies. The
 * choices cover three days, but the handlers check only that the lesson is neither cancelled nor
 * over.
 */
import { addDays, dateToStr } from '@/service/values/days'
import { Refused } from '../context'
import type { ClassHour, StudentAttendance } from '../records'
import { expectedIn } from '../rules/fees/ledger'
import { tellOfLeave } from '../rules/notices/lessonMessages'
import { markableEntry } from '../rules/teaching/attendance'
import { isOver } from '../rules/teaching/teaching'
import { form, list, type People } from '../sections'
import type { Service } from '../service'
import type { Store } from '../store'

interface Answer {
  /** The ids of the class hour and of the child's enrolment, joined by "/". */
  place: string
  reason: string
}

/**
 * Returns the class hour and the enrolment it read from the place, so the caller needn't split it
 * again.
 */
function tell({ store, now }: Service, place: string, parentAnswer: StudentAttendance['parentAnswer']) {
  const [classhourId, enrollId] = place.split('/').map(Number)
  const hour = store.classHours.get(classhourId)
  // Checked again here because a lesson may end or be cancelled while the form is open. An unknown
  // class hour is refused too.
  if (hour?.state !== '正常' || isOver(hour, now())) throw new Refused('该课时已结束或已取消')
  const entry = markableEntry(store, hour, (each) => each.enrollId === enrollId)
  // The rest of the entry is kept and only the parent's answer is replaced, so a promise to come
  // overrides an earlier request for leave.
  store.studentAttendance.add({ ...entry, parentAnswer })
  return { hour, enrollId }
}

export function askForLeave(service: Service, { place, reason }: Answer) {
  const { hour, enrollId } = tell(service, place, { comes: false, reason })
  // Sent after the answer is stored, so a refused request notifies nobody.
  tellOfLeave({ store: service.store, now: service.now() }, hour, enrollId, reason)
  return '已向老师请假'
}

export function promiseToCome(service: Service, { place }: Answer) {
  tell(service, place, { comes: true, reason: '' })
  return '已告知老师会来上课'
}

const nameOf = (store: Store, { classId, date, startTime }: ClassHour) =>
  `${date} ${startTime} ${store.classes.get(classId)!.name}`

/** Each child in each lesson of today and the next two days that isn't over. */
const placesAhead = ({ store, now }: Service) =>
  [0, 1, 2]
    .flatMap((days) => store.classHours.where('date', addDays(dateToStr(now()), days)))
    .filter((hour) => hour.state === '正常' && !isOver(hour, now()))
    .flatMap((hour) =>
      expectedIn(store, hour).map(({ enrollId }) => ({
        value: `${hour.id}/${enrollId}`,
        label: `${nameOf(store, hour)} ${store.students.get(store.enrollments.get(enrollId)!.stuId)!.name}`,
      })),
    )

const previewsAhead = ({ store, now }: Service) =>
  store.lessonPreviews
    .filter(({ isPushed }) => isPushed)
    .flatMap(({ classhourId, contents }) => {
      const hour = store.classHours.get(classhourId)
      // An empty array leaves out previews whose class hour is gone or already over.
      if (!hour || isOver(hour, now())) return []
      // Only text can be shown in a note, so other items appear as a placeholder, in their
      // original order.
      const note = contents.map((item) => ('txt' in item ? item.txt : '[文件]')).join(' ')
      return { text: `${nameOf(store, hour)} ${hour.theme}`, note }
    })

export default {
  side: '家长',
  title: '家长：课前',
  sections: (service) => [
    form(
      '请假',
      { place: { label: '课时和学员', choices: placesAhead(service) }, reason: { label: '事由', optional: true } },
      { 请假: askForLeave, 会来上课: promiseToCome },
    ),
    list('收到的课前预告', previewsAhead(service), '暂无课前预告'),
  ],
} satisfies People
