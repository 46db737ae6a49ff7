import type { StudentCharge } from '@/records/classInfo'
import type { PriceStandardRow } from '@/records/classPriceStand'
import type { ClassTimeSlot } from '@/records/classTimeSlot'
import type { Id } from '@/records/id'

export interface ChosenTeacher {
  orgTeacherId: Id
  aliasname: string
  name?: string
  teaPhone?: string
  portraitLink?: string
}

/** A teacher as the picker by role hands him back. */
export interface TeacherByRole {
  id: Id
  /** The name used in the institution. */
  name: string
  /** His own name. */
  nameT: string
  phone: string
  img: string
}

export interface ChosenCourse {
  /** Empty for "全部课程". */
  courseId: Id
  courseName: string
  /** These come with a single course only. */
  courseType?: string
  priceStandardId?: Id
  unitPrice?: Id
}

/** The third level is empty when a whole group was chosen. */
export interface SubjectPath {
  lessonName_1: string
  lessonId_2: Id
  lessonName_2: string
  lessonId_3: Id
  lessonName_3: string
}

export interface ChosenAddress {
  addressId: Id
  /** Street and building. */
  addressName: string
  /** With province, city and district before it. */
  fullAddress: string
  province: string
}

declare module '@/app/screens' {
  interface Screens {
    selectTeachCommon: {
      inputs: {
        /** "All" and 3 allow several teachers. */
        type?: 'All' | 1 | 2 | 3
        /** "选择老师搜索动态" allows up to ten. */
        title?: string
        hascheckedlist?: readonly Id[]
        /** The names of those in `hascheckedlist`. */
        selNameList?: readonly string[]
        /** Those who aren't offered. */
        deleteTeacherIdList?: readonly Id[]
        roleType?: string
        /** "在职老师" unless given. */
        openTag?: string
        /** Somebody has to stay chosen. */
        hideClear?: boolean
      }
      /** Empty when the choice was cleared. */
      answer: ChosenTeacher[]
    }
    GU18SelectRole: {
      inputs: {
        /** 3 allows several teachers. */
        type?: 1 | 2 | 3
        title?: string
        /** The kind of teacher; from "所有老师" and "在职老师" the user can switch to any other. */
        teachType?: string
        hascheckedlist?: readonly Id[]
        /** Those who aren't offered. */
        deleteTeacherIdList?: readonly Id[]
        /** Somebody has to be chosen. */
        ismaintea?: boolean
        /** The one who is chosen can be changed, but not taken away. */
        isRemove?: boolean
        /** It opens with the search by name lying over the list. */
        isSearching?: boolean
        /** From "headquartersLessonAdmin", the headmaster stands first and is always ticked. */
        url?: string
      }
      answer: TeacherByRole[]
    }
    TU411SelectPreCourse: {
      inputs: {
        /**
         * Which courses are offered: 1 those of the classes that the teacher teaches, 2 and 7 all, 3 all but
         * one-to-one, 4 those published that the student has no part in yet, 5 those like the current one.
         */
        dataSource: 1 | 2 | 3 | 4 | 5 | 7
        /** 1 several courses, 2 one or "全部课程", 3 one. */
        funSource: 1 | 2 | 3
        courseId?: Id | Id[]
        courseName?: string | string[]
        /** Several courses can be none. */
        allowsNone?: boolean
        /** Whose courses they are, if not the current institution's. */
        orgId?: Id
        /** The student that the course is for. */
        enrollId?: Id
        title?: '选择意向课程'
        /** What the subject picker has left; the list starts with that filter. */
        subjects?: Omit<SubjectPath, 'lessonName_1'>
      }
      answer: ChosenCourse[]
    }
    newaddStu: {
      inputs: {
        courseId: Id
        /** The class that the students come into at once; without it they are only handed back. */
        classId?: Id
        className?: string
        /** 1: one student only. */
        courseType?: 1 | null
        hascheckedlist?: readonly StudentCharge[]
      }
      answer: StudentCharge[]
    }
    tabSubject: { inputs: { url?: string; id?: Id }; answer: SubjectPath }
    timetable: {
      /** `type` true: a slot can stand for several days. */
      inputs: { type?: boolean; classTimeList?: readonly ClassTimeSlot[] }
      answer: ClassTimeSlot[]
    }
    GU23AddressEdit: {
      /** `isForeign`: the address belongs to something else and only serves as a start; what is saved is a new one. */
      inputs: { addressId?: Id | null; addressName?: string | null; isForeign?: boolean }
      answer: ChosenAddress
    }
    /** The current standard is marked by its `id`, or else by its name. */
    choosePricestandard: { inputs: { id?: Id; spendName?: string }; answer: PriceStandardRow }
  }
}
