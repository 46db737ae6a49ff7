/*
 * Loads the picture links of one teacher if an id was handed over, else those of the institution,
 * and chooses the title by the same test.
 */
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** Shows the album of a teacher, or of the institution. */
export function teacherPhotoController() {
  const { orgTeacherId } = useScreen('teacherPhoto').inputs

  const {
    value: urls,
    hasFailed,
    load,
  } = useLoaded(async () => {
    // The two services name their lists differently, so each branch picks its own. The
    // institution's album is asked for as one page of 100, and no further page follows.
    const album = orgTeacherId
      ? (await req('/orgteachermedia/getteachermediabyorgteacherid', { orgTeacherId })).orgTeacherMediaList
      : (await req('/orgmedia/getbyorgid', { orgId: getLogin.orgId, mediaType: 4, page: 0, num: 100 })).orgMedias
    // A reply without a list gives an empty album instead of a failure.
    return (album ?? []).map(({ mediaLink }) => mediaLink)
  })

  return { title: orgTeacherId ? '老师相册' : '机构相册', urls, hasFailed, load }
}
