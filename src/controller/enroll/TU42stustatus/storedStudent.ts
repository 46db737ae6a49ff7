import { computed, reactive } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import type { StudentRecord } from '@/records/student'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { getRole } from '@/service/session/permissions'
import { askStudent, validCards } from '@/service/students/studentRecord'
import { isSame } from '@/service/text/listHelpers'

/** A student who is lost leaves his classes. */
const stateOf = ({ isSpend, enrollStatusTrace }: StudentRecord) => {
  const { leftTag, curValidStatus, classBasicInfo = [], card } = enrollStatusTrace
  return {
    ...{ isSpend, leftTag, curValidStatus },
    classes: classBasicInfo.map(({ classesId }) => classesId).sort(),
    charges: card?.cardList.map(({ chargeId, isEnoughPay }) => [chargeId, isEnoughPay]).sort(),
  }
}

/** Keeps him from being lost, or followed up again, by one who hasn't seen what a colleague has changed. */
export function refuseIfStateChanged(shown: StudentRecord | undefined, stored: StudentRecord) {
  refuseIfChanged(shown && stateOf(shown), stateOf(stored), '学员的状态、班级或费用')
}

/** The student as the service keeps him, read anew on every entry and after every change. */
export function useStoredStudent(enrollId: Id) {
  const request = () => askStudent(enrollId)
  const { value, hasFailed, load } = useLoaded(request, { shows: ['students'], onEveryEntry: true })
  /** The tabs are drawn once the record is there. */
  const record = computed(() => value.value!)
  const trace = computed(() => record.value.enrollStatusTrace)
  const studying = computed(() => trace.value.classBasicInfo ?? [])
  const isMe = (teacherId: Id) => isSame(teacherId, getLogin.orgTeacherId)

  return reactive({
    enrollId,
    isLoaded: computed(() => value.value !== undefined && !hasFailed.value),
    hasFailed,
    record,
    trace,
    studying,
    validCards: computed(() => validCards(record.value)),
    /** The user may work on this student. */
    isOwn: computed(
      () =>
        getRole(['check_enroll']) ||
        (getRole(['zs_trace_tag']) && isMe(trace.value.stuInfo.teacherId)) ||
        (getRole(['zs_class_tag']) && studying.value.some(({ mainTeachId }) => isMe(mainTeachId))),
    ),
    load,
    request,
    /** Keeps a deed from resting on a part of the record that a colleague has changed. */
    async refuseIfChanged(part: (record: StudentRecord) => unknown, what: string) {
      refuseIfChanged(part(record.value), part(await request()), what)
    },
  })
}

export type StoredStudent = ReturnType<typeof useStoredStudent>
