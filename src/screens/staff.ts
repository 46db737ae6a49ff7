import type { Receiver, StudentGroup } from '@/records/handover'
import type { Id } from '@/records/id'

/** The person is loaded, and their place in the institution saved. */
interface EditedTeacher {
  teacherId: Id
  orgteacherId: Id
}

declare module '@/app/screens' {
  interface Screens {
    /** Answers the addresses of the album on "保存". A picture on the phone, `toCrop`, is first cropped and added. */
    photo: {
      inputs: { imgs?: readonly string[]; toCrop?: { src: string; width: number; height: number } }
      answer: string[]
    }
    /** Answers the new `orgTeacherId`. With `customergo` its "取消" leads to the list of teachers. */
    TU121: { inputs: { customergo?: boolean }; answer: Id }
    TU123ChangeTeaInfo: { inputs: EditedTeacher }
    TU1223: { inputs: EditedTeacher }
    /** The album of the teacher, or without one that of the institution. */
    teacherPhoto: { inputs: { orgTeacherId?: Id } }
    /** `teachId` is the `orgTeacherId` of who hands over, where that is settled. */
    jobHandover: { inputs: { teachId?: Id } }
    teacherworklist: { inputs: { orgTeacherId: Id } }
    TU1461: { inputs: { orgTeacherId: Id; groups: readonly StudentGroup[] } }
    TU1461choosestu: { inputs: { orgTeacherId: Id; groups: readonly StudentGroup[]; receiver: Receiver } }
    /** Without `classId` all classes are meant. */
    TU1462teachhandover: { inputs: { orgTeacherId: Id; classId?: Id } }
    TU1462Teachinghandover: { inputs: { orgTeacherId: Id; classId?: Id; receiver: Receiver } }
  }
}
