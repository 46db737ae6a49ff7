/** What a teacher can do with one item of the feed, beside liking and commenting. */

import { whileLoading } from '@/app/busy'
import { ask, go } from '@/app/history'
import { confirmAlert, shortToast } from '@/app/prompts'
import { offerShare } from '@/component/share/offerShare'
import { offerRecordShare, type SharedRecord, shareRecord } from '@/component/works/shareRecord'
import { copyText } from '@/plugins/clipboard'
import type { FeedKey, WorkRecord } from '@/records/work'
import { itemKey, tellFeeds } from '@/service/feed/changes'
import { saveImages } from '@/service/media/album'
import { canBeSaved } from '@/service/media/archive'
import { share } from '@/service/media/sharing'
import { constant } from '@/service/media/upload'
import { change, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { runState } from '@/service/session/runState'

/**
 * The works entry holds two type numbers and the others one each, so works is tested with includes
 * and the rest with ===.
 */
export const itemTypes = { works: [1, 6], classMessage: 2, dynamic: 3, communityPost: 4, picture: 9 }

function asShared({ id, type, name, medias, shareTitle }: WorkRecord): SharedRecord {
  // Whatever is neither a dynamic nor a class message counts as works here, community posts (4)
  // and pictures (9) included.
  const kind = type === itemTypes.dynamic ? 'dynamic' : type === itemTypes.classMessage ? 'classMessage' : 'works'
  return { kind, name, medias, shareTitle, source: { id, type } }
}

export function shareFromFeed(record: WorkRecord) {
  const { id: contentId, type, shareTitle, medias } = record
  // Passed on for pictures only. It sends the first media file itself, with 0 for a chat and 1 for
  // moments; for other types undefined goes in its place.
  const sendPicture = (to: 'chat' | 'moments') =>
    share(to === 'chat' ? 0 : 1, 'send-photo-remote', { image: medias?.[0].originUrl })
  const key = { contentId, type, shareTitle: shareTitle ?? '' }
  return offerRecordShare(key, asShared(record), type === itemTypes.picture ? sendPicture : undefined)
}

export function shareFromDetail(record: WorkRecord) {
  const key = { contentId: record.id, type: record.type }
  return offerShare('分享', {
    发送给微信好友: () => shareRecord('chat', key, asShared(record)),
    分享到微信朋友圈: () => shareRecord('moments', key, asShared(record)),
  })
}

/**
 * Keys of the items deleted during this run. openEditor looks here once the editor has closed, so
 * that it doesn't ask for an item that is gone.
 */
const deleted = runState(() => ({ keys: new Set<string>() }))

export async function deleteItem(record: WorkRecord, isInCommunity: boolean) {
  const question = isInCommunity ? '删除后无法恢复，您确认要删除吗？' : '确认删除这条动态吗？'
  if (!(await confirmAlert(`${record.name}\n${record.time}\n${question}`))) return
  const path = isInCommunity ? '/homepage/delUserShare' : '/homepage/delWork'
  // The key is noted and the feeds are told only after the request has succeeded; if it rejects,
  // the item stays in the lists.
  await change(path, { id: record.id, type: record.type })
  deleted.keys.add(itemKey(record))
  tellFeeds('deleted', record)
}

export async function saveMedias({ medias, enrollId }: WorkRecord) {
  // Sound files are left out, and so are files that are still being transcoded.
  const files = medias.filter(
    ({ mediaType, isTranscoding }) => mediaType !== constant.mediaType.AUDIO && !isTranscoding,
  )
  const ids = files.map(({ id }) => id)
  if (!files.length || !(await canBeSaved(ids, enrollId))) return
  let failed = 0
  await whileLoading('正在保存...', async () => {
    // The files go one at a time and the failures add up. With three files and one failure the
    // toast says that 2 were saved and 1 failed; when all of them fail, no toast is shown here.
    for (const file of files) failed += await saveImages([file])
  })
  if (failed === 0) shortToast('多媒体已保存至手机相册')
  else if (failed < files.length) shortToast(`已保存${files.length - failed}个文件，${failed}个保存失败`)
}

export async function copySay({ teacherSay }: WorkRecord) {
  shortToast((await copyText(teacherSay)) ? '点评文本已复制' : '当前手机不支持复制')
}

export const hasEditor = ({ type }: WorkRecord) => type === itemTypes.classMessage || itemTypes.works.includes(type)

/** Opens the item where it was written, and shows afterwards what has become of it. */
export async function openEditor({
  id,
  type,
  classhourId = '',
  stuId,
  className = '',
  classhourName = '',
}: WorkRecord) {
  // The name of the class before it can hold blanks, or a day of its own; the times can be missing.
  const [, classDate = '', timeDuration = ''] = /.*(\d{4}\/\d+\/\d+)(?: \S+)?(?: (\S+))? *$/.exec(classhourName) ?? []
  // A classhourName of "一班 2024/3/5 周二 18:00-19:00" gives the classDate 2024/3/5 and the
  // timeDuration 18:00-19:00. A name without a date leaves both as empty strings.
  if (type === itemTypes.classMessage) await ask('homework', { classhourId, className, classDate, timeDuration })
  else await ask('GU611evateach', { classhourId, stuId, type })
  // ask resolves once the editor is done, and the item may have been deleted in between. Its key
  // is built from id and type alone, as in deleteItem.
  if (!deleted.keys.has(itemKey({ id, type }))) await readAgain({ id, type })
}

/** Resolves with the item as it is stored now, which the lists then show too. */
export async function readAgain({ id, type }: FeedKey) {
  // Quiet, because the item is read in the background. The reply is told as a change, so lists
  // that use followChanges copy its fields onto the row they already hold.
  const { workRecord } = await req('/homepage/getWork', { id, type }, { quiet: true })
  tellFeeds('changed', workRecord)
  return workRecord
}

/**
 * Without an enrollId there is no student to open, so the roles aren't even looked at.
 */
export const leadsToStudent = ({ enrollId }: WorkRecord) =>
  !!enrollId && getRole(['jiaowu_all_tag', 'jiaowu_self_tag', 'check_enroll', 'check_stu'])

export const openStudent = ({ enrollId = '' }: WorkRecord) => go('TU42stustatus', { enrollId, tabindex: 1 })
