/*
 * Reads a class into the shape that the editors work on and saves their changes. `holdinfo` asks
 * for the class again, lays the change over what is stored by now and sends the basic fields
 * first. The schedule follows if a part of it was changed, now or earlier, and then the class is
 * loaded once more. `info` is shared by the editors and is replaced as a whole, not changed in
 * place.
 */
import { computed, type Ref } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { shortToast } from '@/app/prompts'
import { useAskAgain } from '@/component/loading/useAskAgain'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import type { MakeupLesson, OlderClass } from '@/records/olderClass'
import { leaveRuleOf } from '@/service/classes/leaveRules'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { loadGrant } from '@/service/session/permissions'
import { dashed } from '@/service/values/days'
import { withEdits } from '@/service/values/withEdits'
import { written } from '@/service/values/written'
import { endsSoon, readDay, remediationListOf, type Teachers, timetableListOf } from '../olderFields'

const readMakeups = (lessons?: MakeupLesson[]) =>
  (lessons ?? []).map(({ classDate, beginTime, endTime }) => ({
    date: readDay(classDate),
    startTime: beginTime,
    endTime,
  }))

function readClass(sent: OlderClass) {
  // Role 1 has one entry in any case, which `saveBasics` relies on. Role 2 is an empty list when
  // there is no such teacher.
  const teachers: Teachers = {
    1: [{ id: sent.mainTeacherId, name: sent.mainTeacherName }],
    2: sent.subTeacherId ? [{ id: sent.subTeacherId, name: sent.subTeacherName }] : [],
    3: sent.auxTeacherInfoList.map(({ teacherId, teacherName }) => ({ id: teacherId, name: teacherName })),
  }
  // The weekdays come as one text, of which the last character of each day is kept: '周一,周三'
  // becomes ['一', '三']. A missing or negative `extensionLimit` counts as 0.
  return {
    ...sent,
    teachers,
    startDate: readDay(sent.startDate),
    endDate: readDay(sent.endDate),
    postponements: Math.max(sent.extensionLimit ?? 0, 0),
    slots: sent.classTimeTableListTwo.map(({ weekday, starttime, endtime }) => ({
      week: weekday.split(',').map((day) => day.slice(-1)),
      startTime: starttime,
      endTime: endtime,
    })),
    heldMakeups: readMakeups(sent.oldRemediationTimetableList),
    makeups: readMakeups(sent.newRemediationTimetableList),
  }
}

type EditedClass = ReturnType<typeof readClass>
/**
 * A change may name a single role and leaves the other roles as they are stored. Any other field
 * is given whole, such as the full list of slots.
 */
type ClassChange = Partial<Omit<EditedClass, 'teachers'> & { teachers: Partial<Teachers> }>
type ScheduleField = ParamsOf<'/classes/updateclassdetail'>['field']

/** The class as the service keeps it. Each change is saved at once, and shown only when it was taken. */
export function useStoredClass(classId: Id) {
  const askAgain = useAskAgain()
  async function ask() {
    const { orgId, orgTeacherId } = getLogin
    const reply = await req('/classes/getclassinfoforchange', { orgId, classId, orgTeacherId })
    return readClass(reply.getClassInfoForChange)
  }
  // The class and the rights are asked for at the same time, and the class appears when both are
  // there. If either fails, so does the load.
  const { value, hasFailed, load } = useLoaded(async () => (await Promise.all([ask(), loadGrant()]))[0], {
    shows: ['classHours', 'students'],
  })
  /** The rows are drawn once the class is there. */
  const info = value as Ref<EditedClass>

  /** The part of the schedule that was changed last; from then on the schedule is saved with every change. */
  let field: ScheduleField | undefined

  // Sends the fields outside the schedule, along with both dates. Teachers of role 3 aren't among
  // them. The leave rule gets the number of all make-up lessons: 2 held and 3 planned count as 5.
  function saveBasics(wanted: EditedClass) {
    const { className, classroomId, teachers, ageMin, ageMax, heldMakeups, makeups } = wanted
    const fields = {
      classId,
      className,
      startDate: dashed(wanted.startDate),
      endDate: dashed(wanted.endDate),
      classroomId,
      mainTeacherId: teachers[1][0].id,
      subTeacherId: teachers[2][0]?.id ?? null,
      ageMax,
      ageMin,
      ...leaveRuleOf(wanted.absenceRule, wanted.postponements, heldMakeups.length + makeups.length),
    }
    return change('/classes/updateclassinfo', fields)
  }

  async function updateclassdetail(wanted: EditedClass, field: ScheduleField, hasNewMakeups: boolean) {
    const { slots, makeups, times, startDate, endDate } = wanted
    const fields = {
      classId,
      timetableList: timetableListOf(slots),
      // Days that were loaded go back as dates, those from the editor as texts.
      remediationTimetableList: remediationListOf(makeups, { asDates: !hasNewMakeups }),
      times,
      startDate: dashed(startDate),
      endDate: dashed(endDate),
      field,
    }
    // The message goes by the end date in the reply, which can differ from the one sent.
    const fitted = await change('/classes/updateclassdetail', fields)
    shortToast(endsSoon(readDay(fitted.endDate)) ? '保存成功(结束时间建议在今日及以后)' : '保存成功')
  }

  // Without a second argument the part saved last is used: once the number of lessons was saved, a
  // new name sends the schedule as well.
  async function holdinfo(changes: ClassChange, changed = field) {
    // Without an answer here nothing is saved and the page stays as it is.
    const stored = await askAgain(ask)
    if (!stored) return
    const { teachers, ...fields } = changes
    const opened = info.value
    // Starts from what is stored by now and puts the user's change on top. If a colleague has
    // changed the room since the page was loaded and the user edits the name, both changes are
    // kept. Teachers are merged role by role.
    const wanted = {
      ...withEdits(
        { opened, edited: { ...opened, ...fields }, stored },
        ['startTime', 'endTime'],
        ['ageMin', 'ageMax'],
      ),
      teachers: { ...stored.teachers, ...teachers },
    }
    // Nothing is left to save, for instance when a colleague has made the same change already. The
    // page just takes over the fresh class.
    if (written(wanted) === written(stored)) {
      info.value = stored
      return
    }
    // If this is refused, the error ends the saving: the schedule isn't sent and the page keeps
    // showing the former values.
    await saveBasics(wanted)
    if (!changed) {
      info.value = wanted
      return
    }
    try {
      await updateclassdetail(wanted, changed, 'makeups' in changes)
      // Noted after success, so a refused part isn't sent again with later changes.
      field = changed
    } finally {
      // Needed after a refusal too, because the basic fields have been saved by then.
      await load()
    }
  }

  return { classId, info, isLoaded: computed(() => value.value !== undefined), hasFailed, load, holdinfo }
}

export type StoredClass = ReturnType<typeof useStoredClass>
