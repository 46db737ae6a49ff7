import type { StudentChoice } from '@/records/classStudent'
import type { Id } from '@/records/id'
import type { TransferClass, TransferClasshour, TransferCourse } from '@/records/transfer'

export interface ChosenClasshour extends TransferClasshour {
  /** Date, weekday and times, as 2016/05/08 周日 10:00-11:00. */
  classhourInfo: string
}

declare module '@/app/screens' {
  interface Screens {
    addStu: {
      inputs: {
        /** 1 hands one student back, 4 several; otherwise the chosen ones come into the class at once. */
        type?: 1 | 4
        /** Whom a class can take; those who want its course, unless another kind is named. */
        kind?: '意向课程（多选）' | '非意向课程-相同单价基准（单选）' | '非意向课程-不同单价基准（单选）'
        /** "学员临时加课" doesn't mark the students of the class. */
        title?: string
        /** From "addShouRu", `hascheckedlist` holds `enrollId`s. */
        url?: string
        classId?: Id
        courseId?: Id
        /** By `stuId`: those who are chosen so far, and those who aren't offered. */
        hascheckedlist?: readonly Id[]
        delStuIdList?: readonly Id[]
      }
      /** The `stuId`s of all who are chosen, and the rows of those that the list holds. */
      answer: { hascheckedlist: Id[]; stuList: StudentChoice[] }
    }
    selectClass: {
      inputs: {
        stuId: Id
        /** 2 the class that the student leaves; the one that he visits, 1 for an extra lesson, 3 in a transfer. */
        classType: 1 | 2 | 3
        /** Of the class that is visited. */
        courseId?: Id
        courseName?: string
        /** The class that the transfer was begun in. */
        classId?: Id
      }
      answer: TransferClass
    }
    selectClassHour: {
      /** `classhourType`: 2 the class hour that is left, 1 the one that is visited in place of `classhourIdBefore`. */
      inputs: { classhourType: 1 | 2; classhourIdBefore?: Id }
      answer: ChosenClasshour
    }
    selectCourse: { answer: Pick<TransferCourse, 'courseId' | 'courseName'> }
  }
}
