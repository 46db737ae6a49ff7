/*
 * Loads one lesson, sorts its files into sections and decides whether a tapped file or video may
 * open. Each loaded lesson first hands its coordinates and radius to the shared viewing object,
 * and then the valid time is started if none is running. Files and videos pass the same gate,
 * which checks the grant that came with the lesson and then the time left. An opened file is shown
 * as one page within the joined pages of all sections.
 */
import { computed, reactive, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { playVideo, viewCourseware } from '@/component/media/viewers'
import { isAndroid } from '@/plugins/device'
import type { LessonFile } from '@/records/headquarters'
import type { MediaItem } from '@/records/mediaItem'
import { showPictures } from '@/service/media/media'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { startHeadquartersValidTime, validTime, viewing } from '@/service/session/headquarters'

/** Material that is no picture can only be fetched on a computer. */
export const canBeViewed = (kind: string, { name }: LessonFile) => kind !== '素材' || /\.(jpe?g|bmp|png|gif)/.test(name)

/** The files of a lesson of the headquarters. They open for those with the right, while they are on the campus. */
export function headquartersLessonInfoCtrl() {
  const { id: lessonId, courseId, name: title } = useScreen('headquartersLessonInfo').inputs.lessonItem
  // A lesson can come without its course.
  const params = { orgId: getLogin.orgId, lessonId, courseId: courseId || undefined }
  const {
    value: lesson,
    hasFailed,
    load,
  } = useLoaded(() => req('/headquarters/getHeadquartersLessonInfo', params), { onEveryEntry: true })

  // The coordinates have to be in viewing before the time is started, because
  // startHeadquartersValidTime is called without arguments. A valid time that is still running is
  // left alone.
  watch(lesson, async (loaded) => {
    const { latitude, longitude, secretRadius } = loaded!
    Object.assign(viewing, { latitude, longitude, secretRadius })
    if (validTime() === 0) await startHeadquartersValidTime()
  })

  const videos = computed(() => lesson.value?.videoList ?? [])
  const sections = computed(() => {
    const {
      teachingPlanList: 教案,
      coursewareList: 课件,
      teachingMaterialList: 教材,
      imgList: 素材,
    } = lesson.value ?? {}
    // The sections appear in the order of these keys. 视频 gets an empty list because its entries
    // come from videoList; the filter below keeps it by the length of videos instead.
    return Object.entries({ 教案, 课件, 教材, 视频: [], 素材 })
      .map(([kind, files]) => ({ kind, files: files ?? [] }))
      .filter(({ kind, files }) => (kind === '视频' ? videos.value : files).length > 0)
  })
  const isClosed = reactive<Record<string, boolean>>({ 素材: true })

  // The grant comes first, so a user without it never sets off a new valid time. With no time left
  // the answer stays false even though a new start is made; the user has to tap again once it has
  // succeeded.
  function passesGate(): boolean {
    if (!lesson.value?.isGrant) {
      showAlert('您尚无文件的查看权限\n请返回到上一页设置授权!')
      return false
    }
    if (validTime() > 0) return true
    showAlert('您已经离开校区或未开启定位服务，不可查看课件!')
    startHeadquartersValidTime()
    return false
  }

  /** The viewer goes on through the pages of all the other files. */
  async function openFile(kind: string, opened: LessonFile) {
    if (!passesGate() || !canBeViewed(kind, opened)) return
    const pages = sections.value
      .flatMap(({ files }) => files)
      .flatMap((file) => {
        const { name, imgList } = file
        return imgList.map((img, index) => ({ file, img, name, pageNum: index + 1, totalNum: imgList.length }))
      })
    // Compares by identity, so opened has to be an object taken from sections. With a file of 2
    // images before it, a file of 3 takes positions 2 to 4 and opens at 2. A file without images
    // has no page, gives -1 and opens nothing.
    const position = pages.findIndex(({ file }) => file === opened)
    if (position >= 0) await (isAndroid ? showPictures({ position, imgs: pages }) : viewCourseware(pages, position))
  }

  const openVideo = (video: Pick<MediaItem, 'mediaUrl' | 'posterVideoUrl'>) => passesGate() && playVideo(video)

  return {
    title,
    lesson,
    hasFailed,
    load,
    sections,
    videos,
    isClosed,
    openFile,
    openVideo,
    locate: startHeadquartersValidTime,
  }
}
