/*
 * Holds what the enrolment screens share about a competitor: loading and editing the profile,
 * checking it against the competition's requirements, and choosing a parent or category. The
 * choosers turn records into options whose id is the value the caller gets back.
 */
import { ask } from '@/app/history'
import { checkAlert2 } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { MatchCategory, MustInfo } from '@/records/match'
import type { StudentInfo } from '@/records/profile'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

export const loadProfile = (enrollId: Id) => req('/enroll/getstudentinfoforchange', { enrollId })

/**
 * If the editor closes without an answer the profile is loaded again, so the caller gets one in
 * either case.
 */
export const editProfile = async (enrollId: Id) =>
  (await ask('TU421stuinfochange', { enrollId, isForMatch: true })) ?? loadProfile(enrollId)

/**
 * All fields under a required key must be filled: a school name with an empty grade fails
 * `school`. `headImg` needs nothing here, and a key without a row in the table passes too.
 */
function isComplete(profile: StudentInfo, mustInfo: MustInfo[]): boolean {
  const { stuSchoolName, stuGradeName, idType, idNumber, nationality, nation } = profile
  const needs = {
    school: [stuSchoolName, stuGradeName],
    idNumber: [idType, idNumber],
    nationality: [nationality, nation],
    headImg: [],
  }
  return mustInfo.every((key) => (needs[key] ?? []).every(Boolean))
}

/** Offers the editor until the profile holds what the competition requires; false when the user gives up. */
export async function checkMust(held: { profile: StudentInfo }, mustInfo: MustInfo[]): Promise<boolean> {
  // The edited profile is written into `held`, so the caller's object is current even when the
  // user gives up later.
  while (!isComplete(held.profile, mustInfo)) {
    if (!(await checkAlert2('学员信息不完整，请修改补充学员信息。'))) return false
    held.profile = await editProfile(held.profile.enrollId)
  }
  return true
}

const parentOptions = ({ parentsInfoList }: StudentInfo) =>
  (parentsInfoList ?? []).map(({ enrollFmId, relationship, phone }) => ({
    id: enrollFmId,
    text: `${relationship} ${phone}`,
  }))

export const parentText = (profile: StudentInfo, enrollFmId?: Id) =>
  parentOptions(profile).find(({ id }) => isSame(id, enrollFmId))?.text

export const chooseParent = (profile: StudentInfo) => chooseOption('家长信息', parentOptions(profile))

/**
 * The id is the name and price together, ready to be copied into an entry.
 */
export const chooseCategory = (categories?: MatchCategory[]) =>
  chooseOption(
    '参赛类别',
    (categories ?? []).map(({ name, price }) => ({ id: { name, price }, text: name })),
  )
