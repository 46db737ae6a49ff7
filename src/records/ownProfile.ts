import type { Id } from './id'

/** Milliseconds, or a text that reads as a date. */
type Moment = number | string

export type ExperienceKind = 'education' | 'work' | 'training'

/** The `type` that an experience of each kind is saved with. */
export const experienceCodes = { education: 1, work: 2, training: 3 } as const

export interface Experience {
  id: Id
  startDate?: Moment | null
  endDate?: Moment | null
  /** The school, employer or training body, and the degree, post or qualification. */
  orgName?: string | null
  position?: string | null
  detailInfo?: string | null
}

type Experiences = { [Kind in ExperienceKind as `${Kind}ExperienceList`]?: Experience[] | null } & {
  [Kind in ExperienceKind as `${Kind}ExperienceListSize`]: number
}

/** What a teacher tells of themselves, in all their institutions. It is saved whole, nulls included. */
export interface OwnProfile extends Experiences {
  portraitLink: string | null
  teacherName: string
  teacherAliasname: string
  /** True for a man. */
  teacherSex?: boolean
  personalSignature?: string | null
  teacherBirthday?: Moment | null
  /** When they began to teach. */
  employmentDate?: Moment | null
  teachingAge?: string | number | null
  addressId?: Id | null
  addressInfo?: string | null
  teachingAddressId?: Id | null
  teachingAddressInfo?: string | null
  selfIntroduction?: string | null
  /** One text. */
  goodStudentExampleList?: string | null
  /** A position in `studentQuantities`. */
  studentQtyManualType?: number
  personalLabel?: string | null
  personalAlbum?: string[] | null
}

export const studentQuantities = ['暂不公开', '1-50人', '50-100人', '100-300人', '300-1000人', '1000以上'] as const
