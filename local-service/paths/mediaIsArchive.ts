/*
 * Tells whether media are archived and takes them out of the archive. Both actions select through
 * the same helper, which passes over null and unknown ids.
 */
import type { Actions, Context } from '../context'
import type { Id } from '../records'

const archived = ({ store }: Context, mediaIds: (Id | null)[]) =>
  mediaIds.flatMap((id) => store.medias.get(id) ?? []).filter(({ isArchived }) => isArchived)

export default {
  getMediaIsArchive({ mediaIds, orgId }, context) {
    context.memberOf(orgId)
    return archived(context, mediaIds).length ? { reason: '文件已归档，恢复后才能保存到手机。' } : {}
  },

  downloadArchiveImages({ mediaIds }, context) {
    const medias = archived(context, mediaIds)
    // Membership is checked for all files before the first flag changes.
    for (const { orgId } of medias) context.memberOf(orgId)
    for (const media of medias) media.isArchived = false
    return {}
  },
} satisfies Actions<'mediaIsArchive'>
