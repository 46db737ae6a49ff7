/*
 * Offers the edits of an institution's public profile on top of the state held by `useOrgDetail`.
 * An edit opens a sheet or another screen and, on a result, sends just the field it concerns
 * through `save`. Photos go their own way: they are merged with the stored list and sent in a
 * separate request. Several edits read `profile.value!`, so they may run only after the profile
 * has loaded.
 */
import { askAndSave, useScreen } from '@/app/history'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editSharedText } from '@/component/sheets/editSharedText'
import type { Id } from '@/records/id'
import { longestIntro, longestSlogan, type OrgDetail, studentRanges, teacherRanges } from '@/records/orgDetail'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { bothNames } from '@/service/text/textHelpers'
import { withEdits } from '@/service/values/withEdits'
import { useOrgDetail } from './organizationinfo/useOrgDetail'

/**
 * Gives an empty list when the institution has no media list.
 */
const photosOf = ({ orgMediaList }: Pick<OrgDetail, 'orgMediaList'>) => orgMediaList?.map(({ url }) => url) ?? []

/** An institution's publicity materials; each edit is saved at once. */
export function OrganizationEditCtrl() {
  const { orgid: orgId = getLogin.orgId } = useScreen('OrganizationEdit').inputs
  const { profile, head, hasFailed, load, refresh, save } = useOrgDetail(orgId)

  const editWords = (field: 'orgInfo' | 'orgIntro', title: string, max: number) =>
    editSharedText({
      title,
      heading: title,
      placeholder: `请输入${title}`,
      value: profile.value![field] ?? '',
      max,
      // Fetches the stored words afresh instead of reading the loaded profile, so the sheet gets
      // what is there now.
      ask: async () => (await refresh())[field] ?? '',
      save: (typed) => save({ [field]: typed.trim() }),
    })

  async function editRange(field: 'orgTeacherNum' | 'orgStuNum', title: string, ranges: string[]) {
    const range = await chooseOption(title, ranges)
    // The position is saved, not the label: the third entry of `ranges` becomes 2. Reordering such
    // a list would therefore change the meaning of values already saved. The condition looks at
    // the label, so position 0 is saved too.
    if (range) await save({ [field]: ranges.indexOf(range) })
  }

  async function editPhotos() {
    const shared = { id: '', mediaId: '', mediaType: 1, orgId, teacherId: getLogin.orgTeacherId ?? '' } as const
    const opened = photosOf(profile.value!)
    await askAndSave('photo', { imgs: opened }, async (edited) => {
      // Read again once the photo screen has its result, because the stored list may have changed
      // since `opened` was taken. `withEdits` gets all three states to work out the list to send.
      const stored = photosOf(await req('/organization/getOrgDetail', { orgId }))
      const imgs = withEdits({ opened, edited, stored })
      const orgMediaList = imgs.map((url) => ({ ...shared, mediaLink: url, mediaName: url, uploadTime: new Date() }))
      await change('/orgmedia/updateorgmedia', { orgMediaList, orgId })
    })
  }

  async function editCourses() {
    const courseId = profile.value!.excellentCourseList ?? []
    await askAndSave('TU411SelectPreCourse', { dataSource: 2, funSource: 1, courseId, orgId }, (chosen) =>
      save({ excellentCourseList: chosen.map((course) => course.courseId) }),
    )
  }

  async function editHead() {
    const options = (profile.value!.orgTeacherList ?? []).map((teacher) => ({
      text: bothNames([teacher.orgTeacherName, teacher.orgTeacherAliasName]),
      value: teacher.orgTeacherId,
    }))
    const chosen = await chooseOnWheel<Id>({ title: '招生主管', options, value: head.value?.orgTeacherId })
    // The field takes a list although one head is chosen; leaving the wheel saves nothing.
    if (chosen) await save({ enrollTeacherList: [chosen] })
  }

  return {
    profile,
    head,
    hasFailed,
    load,
    editSlogan: () => editWords('orgInfo', '机构标语', longestSlogan),
    editIntro: () => editWords('orgIntro', '机构介绍', longestIntro),
    editPhotos,
    editTeacherRange: () => editRange('orgTeacherNum', '老师数量', teacherRanges),
    editStudentRange: () => editRange('orgStuNum', '学生数量', studentRanges),
    editCourses,
    editHead,
  }
}
