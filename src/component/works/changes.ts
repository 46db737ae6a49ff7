import { confirmAlert } from '@/app/prompts'
import type { MediaItem } from '@/records/mediaItem'

/** What a teacher has written for parents, as a text that differs whenever they would see a difference. */
export const contentOf = (text: string, medias: readonly MediaItem[], audio?: MediaItem | null) =>
  JSON.stringify([text, audio?.mediaUrl, medias.map(({ mediaId }) => String(mediaId))])

/** Told once the form shows what colleagues have stored: it then holds only the teacher's own changes. */
export const deletedMeanwhile = '该内容已被删除，请核对后再发布！'

export const mayDropChanges = () => confirmAlert('您修改的信息未发布，确定离开吗？')
