import { go } from '@/app/history'
import { showClassCards } from '@/component/classes/showClassCards'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ScheduledClasshour, ScheduleReply } from '@/records/classhour'
import { getRole } from '@/service/session/permissions'
import { getMyDay } from '@/service/values/days'

const kinds = {
  开设常规班级: '常规班级',
  '开设主题活动班级(每节课可消课多次)': '主题活动',
} as const

type Tapped = Pick<ScheduledClasshour, 'classId' | 'classhourId' | 'isSelf'>

/** The attendance that the teacher may take of a class hour. */
function attendanceOf({ isSelf }: Tapped): string[] {
  if (getRole(['jiaowu_all_tag']) || (isSelf && getRole(['jiaowu_self_tag']))) return ['教务考勤']
  return isSelf && getRole(['jiaoxue_tag']) ? ['教学考勤'] : []
}

async function goKQClass({ classId, classhourId }: Tapped) {
  if (getRole(['jiaowu_tag'])) return go('jiaowuKaoQin', { id: classId, classhourid: classhourId })
  if (!getRole(['jiaoxue_tag'])) return
  return go('my.REteach', { classhourId })
}

/** Tells of the class hour that was tapped, and of those that overlap it in its room. */
export async function checkclass(classhour: ScheduledClasshour) {
  const cards = (classhour.CD ?? [classhour]).map((each) => ({
    ...each,
    buttons: [...attendanceOf(each), '班级详情'],
  }))
  const chosen = await showClassCards(cards)
  if (chosen)
    await (chosen.button === '班级详情' ? go('updateClass', { classId: chosen.card.classId }) : goKQClass(chosen.card))
}

/** Creates a class for a room and the weekday of a free place. */
export async function openClass({ id: roomId, name }: ScheduleReply['rooms'][number], day: Date) {
  if (!getRole(['jiaowu_all_tag', 'jiaowu_self_tag'])) return
  const weekday = getMyDay(day)
  const kind = await chooseOption(`${name} ${weekday}`, Object.keys(kinds) as (keyof typeof kinds)[])
  if (!kind) return
  await go('addClass', { newClassType: kinds[kind], addSource: '大课表', roomId, week: weekday.slice(1) })
}
