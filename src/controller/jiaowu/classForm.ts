import type { NewClass } from '@/records/classInfo'
import type { ClassTimeSlot } from '@/records/classTimeSlot'
import type { ClassPreset } from '@/screens/classes'
import { currentDay } from '@/service/values/days'

export type ClassForm = Omit<NewClass, 'orgId'>

/** Most lessons are held at these times. */
function usualSlot(day: string): ClassTimeSlot {
  const [startTime, endTime] = day === '六' || day === '日' ? ['09:00', '10:00'] : ['18:00', '19:00']
  return { week: [day], startTime, endTime }
}

/** The class is for one student, in the course that the student wants. */
export const isForStudent = ({ addSource }: ClassPreset) => addSource === '交流记录' || addSource === '缴费报名'

export function newClass(preset: ClassPreset): ClassForm {
  const { newClassType: classType = '常规班级', className = '', roomId = '', week } = preset
  return {
    courseId: '',
    name: className,
    age: [3, 12],
    roomId,
    mainTeachId: '',
    pkTeachId: null,
    pkTeachName: '',
    bxTeachId: null,
    bxTeachName: [''],
    courseTimes: week ? [usualSlot(week)] : [],
    // Until the course says how many lessons there usually are.
    courseTotalNum: 0,
    startDate: currentDay(),
    endDate: '',
    classType,
    courseMinusNum: 1,
    makeupTimes: null,
    stuIds: [],
  }
}

export const steps = ['所属课程', '基本信息', '上课场地', '主课老师', '上课时间']

/** Whether a step holds all that the class needs from it. */
export function isFilled({ courseId, name, roomId, mainTeachId, courseTimes, endDate }: ClassForm, step: number) {
  return Boolean([courseId, name.trim(), roomId, mainTeachId, courseTimes.length && endDate][step])
}
