/*
 * Gives a screen the deeds that prepare one class hour: its handout, its files and the courseware
 * from the headquarters. They all work on the shared record `hour.front`, which has to be loaded,
 * and change it after the service has taken the change. Files have a second store, `refused`, for
 * those that were uploaded but not taken, so that they can still be shown beside the stored ones.
 * `place` decides which service call is used and what the user may do.
 */
import { ask } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import { editSharedText } from '@/component/sheets/editSharedText'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import type { Lesson, TeachingPlace } from '@/records/teaching'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { change } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'
import { getFrontData, renewRecords } from '@/service/teaching/lessonRecords'
import { isSame } from '@/service/text/listHelpers'
import { withEdits } from '@/service/values/withEdits'

/** By class hour, the files that were uploaded and that the service then didn't take. */
const refused = runState(() => ({ medias: {} as Record<Id, MediaItem[]> }))

/** What can be done to prepare a class hour whose `front` is loaded. */
export function preparationOf(hour: Lesson, place: TeachingPlace) {
  const { classhourId } = hour
  // Read anew at each use, since a load can come between two steps.
  const front = () => hour.front!

  const editHandout = () =>
    editSharedText({
      title: '讲义',
      heading: place === '教学' ? '课堂讲义修改' : '讲义',
      placeholder: '请输入讲义',
      max: 600,
      ask: async () => (await getFrontData(hour, place))?.content ?? '',
      async save(content) {
        await change('/classhour/setPerClasshour', { classhourId, content })
        front().content = content
        renewRecords(hour, place)
      },
    })

  async function keqianyugao(courseIco?: string) {
    const { theme } = front()
    if (!theme) return showAlert('请先填写主题!')
    const date = `${hour.classDate} ${hour.timeDuration}`
    await ask('keqianyugao', { classhourId, courseName: hour.className, courseIco, theme, date })
  }

  // The position also counts in `classhourMediaIds`, which runs parallel to `medias`; -1 means
  // that the class hour doesn't hold the file.
  const placeOf = ({ mediaId }: MediaItem) => front().medias.findIndex((media) => isSame(media.mediaId, mediaId))
  const isStored = (media: MediaItem) => placeOf(media) >= 0
  // Filtered at each call, so a file that has been stored since isn't shown twice.
  const unsavedMedias = () => refused.medias[classhourId]?.filter((media) => !isStored(media)) ?? []
  const allMedias = () => [...front().medias, ...unsavedMedias()]

  async function addMedia(medias: MediaItem[]) {
    try {
      await storeMedias(medias)
      delete refused.medias[classhourId]
    } catch (error) {
      // With 1 and 2 stored and 3 refused, only 3 is kept here, and `allMedias` still gives 1, 2,
      // 3. The error goes on to the caller.
      refused.medias[classhourId] = medias.filter((media) => !isStored(media))
      throw error
    }
  }

  async function storeMedias(edited: MediaItem[]) {
    // Taken before the load, so that `withEdits` gets the list as it was opened beside the one
    // stored by now.
    const { medias: opened } = front()
    await getFrontData(hour, place)
    // By its `delId` the service tells a file that the class hour holds from a new one.
    const medias = withEdits({ opened, edited, stored: front().medias }).map((media) => ({
      ...media,
      delId: front().classhourMediaIds[placeOf(media)],
    }))
    if (place === '教学') {
      await change('/classhourmedia/createPerMedia', { classhourId, media: medias })
      // This call's answer isn't used for ids; they come with the load. If that fails the files
      // are stored all the same, so the error is only told and `medias` stays longer than its ids
      // for a while.
      front().medias = medias
      return getFrontData(hour, place).catch(tellLoadError)
    }
    const { classhourMediaIds } = await change('/classhour/setPerClasshour', { classhourId, medias })
    // Both lists are set together, which keeps their positions matched.
    Object.assign(front(), { medias, classhourMediaIds })
  }

  async function delMedia(removed: MediaItem) {
    // For a file that was never stored this is all there is to do: its position below is -1, and
    // the service isn't asked.
    refused.medias[classhourId] = unsavedMedias().filter((media) => !isSame(media.mediaId, removed.mediaId))
    // The ids of new ones come with the load after them, which can have failed.
    if (front().medias.length !== front().classhourMediaIds.length) await getFrontData(hour, place)
    const { medias, classhourMediaIds } = front()
    const position = placeOf(removed)
    if (position < 0) return
    // The service wants the id that ties the file to the class hour, not its `mediaId`. With files
    // a, b, c and ids 11, 12, 13, removing b sends 12 and leaves a, c and 11, 13.
    await change('/classhourmedia/delete', { id: classhourMediaIds[position] })
    for (const list of [medias, classhourMediaIds]) list.splice(position, 1)
    renewRecords(hour, place)
  }

  async function lessonClick() {
    const { lessonInfo, isExpire } = front()
    if (!lessonInfo) return
    // An expired lesson stays attached, but can't be opened.
    await (isExpire ? showAlert('您的授权已到期！') : ask('headquartersLessonInfo', { lessonItem: lessonInfo }))
  }

  /** Only the academic staff attach lessons of the headquarters. */
  const mayAttach = () => place === '教务' && front().isHeadquartersCourse

  function coursewareAction() {
    if (front().lessonInfo) return mayAttach() ? '取消/更换课件' : '查看'
    return place === '教务' ? '分配课件' : '未分配'
  }

  async function changeCourseware() {
    const { lessonInfo } = front()
    // Who may not attach still gets to see a lesson that is there.
    if (!mayAttach()) return lessonInfo ? lessonClick() : showAlert('您尚无可分配的总部课件，请联系机构管理老师!')
    const choice = lessonInfo ? await chooseOption('课件', ['更换课件', '取消课件']) : '更换课件'
    if (choice === '更换课件') await ask('headquartersSetLesson', { classhourId })
    // Leaving the choice open gives neither text, so nothing changes.
    if (choice !== '取消课件') return
    // Empty ids detach the lesson.
    const detached = { orgTeacherId: getLogin.orgTeacherId, classhourId, courseId: '', lessonId: '' }
    await change('/headquarters/setClasshourHeadquartersLesson', detached)
    front().lessonInfo = null
  }

  return {
    editHandout,
    keqianyugao,
    allMedias,
    unsavedMedias,
    addMedia,
    delMedia,
    lessonClick,
    coursewareAction,
    changeCourseware,
  }
}
