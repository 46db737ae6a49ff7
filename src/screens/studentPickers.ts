import type { ChosenClass, WizardStudent } from '@/records/enrolment'
import type { Id } from '@/records/id'

/** A student with the parent who answers for them. */
export interface ChosenStudent extends Pick<WizardStudent, 'enrollId' | 'age' | 'sex' | 'tel' | 'fmRole'> {
  /** The name. */
  stuName: string
  /** The alias. */
  name: string
}

/** How a parent is related to a student, and the sex that follows from it. */
export interface ChosenRelation {
  selectparrole: string
  parroleSex: '男' | '女'
}

declare module '@/app/screens' {
  interface Screens {
    selectStuFm: {
      inputs: {
        /** "选择学员搜索动态" allows up to ten. */
        title?: string
        /** Who is chosen so far. */
        enrollId?: Id | readonly Id[] | null
        isHideAddStuBtn?: boolean
        /** After its first round, a competition offers only those who advanced. */
        matchId?: Id
        matchRound?: number
        /** The graded exam that a student who is added comes from. */
        geSceneApplyId?: Id
      }
      /** One student; one to ten for the feed. */
      answer: ChosenStudent[]
    }
    TU44SelectClass: {
      inputs: {
        /** The student whose classes are offered; without one, those of the institution are. */
        enrollId?: Id
        /** One class only. */
        isSingle?: boolean
        /** The class that comes marked. */
        huanclassId?: Id
        /** These only stand in the address. */
        courseName?: string
        courseId?: Id
      }
      /** Empty when it was confirmed without a mark. */
      answer: ChosenClass[]
    }
    selectparrole: { answer: ChosenRelation }
    select_more_role: { answer: ChosenRelation }
  }
}
