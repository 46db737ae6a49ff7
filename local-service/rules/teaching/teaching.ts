import type { MediaItem } from '@/records/mediaItem'
import { Refused } from '../../context'
import { mediaItem } from '../../mediaItem'
import type { ClassHour, Id, Org } from '../../records'
import type { Store } from '../../store'
import { type Entry, expectedIn, isAttendanceDone } from '../fees/ledger'

export const hasBegun = ({ date, startTime }: ClassHour, now: Date) => new Date(`${date} ${startTime}`) <= now
export const isOver = ({ date, endTime }: ClassHour, now: Date) => new Date(`${date} ${endTime}`) <= now

/** The ids of files that the app sends; those that the institution doesn't hold are refused. */
export function storedMediaIds(store: Store, orgId: Id, medias: readonly Pick<MediaItem, 'mediaId'>[]): Id[] {
  return medias.map(({ mediaId }) => {
    const media = store.medias.get(mediaId)
    if (media?.orgId !== orgId) throw new Refused('文件不存在，请重新上传')
    return media.id
  })
}

/** Stored files as the app receives them, without those that were deleted since. */
export const mediaItemsOf = (store: Store, ids: readonly Id[]) =>
  ids.flatMap((id) => store.medias.get(id) ?? []).map((media, order) => mediaItem(media, order))

/** The files that are kept with a class hour, in their order. */
export const filesOf = (store: Store, { id }: ClassHour) =>
  store.classHourFiles.where('classhourId', id).filter(({ mediaId }) => store.medias.get(mediaId))

/** Gives a class hour just these files; one that it has already keeps the id by which it is removed. */
export function keepFiles(store: Store, hour: ClassHour, mediaIds: Id[]): void {
  const kept = new Set(mediaIds)
  if (kept.size > 9) throw new Refused('最多上传9个文件')
  const before = store.classHourFiles.where('classhourId', hour.id)
  for (const { id } of before) store.classHourFiles.remove(id)
  for (const mediaId of kept) {
    store.classHourFiles.add({ id: before.find((file) => file.mediaId === mediaId)?.id, classhourId: hour.id, mediaId })
  }
}

export const workOf = (store: Store, { id }: ClassHour, enrollId: Id) =>
  store.works.where('classhourId', id).find((work) => work.enrollId === enrollId)

/** What the feed calls a student's record: that of a trial is of a kind of its own. */
export const workKind = ({ label }: Pick<Entry, 'label'>) => (label === '预约试课' ? 6 : 1)

/** The students who get works and a comment: those who came, and any who have them already. */
export const summedUpIn = (store: Store, hour: ClassHour): Entry[] =>
  expectedIn(store, hour).filter(({ state, enrollId }) => state === '出勤' || workOf(store, hour, enrollId))

export const dutiesOf = ({ supervision }: Org) => supervision ?? { isCourseFront: false, isCourseAfter: true }

const isPrepared = (store: Store, hour: ClassHour) => Boolean(hour.handout?.trim()) || filesOf(store, hour).length > 0

/** The whole class was sent something, or each of its students. */
function isSummedUp(store: Store, hour: ClassHour): boolean {
  const saysSomething = (post?: { text: string; medias: Id[]; audioId?: Id; isDraft?: boolean }) =>
    post !== undefined && !post.isDraft && Boolean(post.text.trim() || post.medias.length || post.audioId)
  return (
    store.classMessages.where('classhourId', hour.id).some(saysSomething) ||
    summedUpIn(store, hour).every(({ enrollId }) => saysSomething(workOf(store, hour, enrollId)))
  )
}

/** The attendance is taken, and the other duties that the institution counts are done. */
export function isDone(store: Store, org: Org, hour: ClassHour): boolean {
  const { isCourseFront, isCourseAfter } = dutiesOf(org)
  return (
    isAttendanceDone(store, hour) &&
    (!isCourseFront || isPrepared(store, hour)) &&
    (!isCourseAfter || isSummedUp(store, hour))
  )
}
