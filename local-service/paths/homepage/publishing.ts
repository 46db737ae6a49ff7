/*
 * Publishes posts to the feed or the community, and deletes them again. Both ways of publishing
 * end in publish, which stores a dynamic and differs only by the isInCommunity flag. Both ways of
 * deleting share remove, where the type sent tells what kind of post the id belongs to.
 */
import type { MediaItem } from '@/records/mediaItem'
import { type Actions, type Context, Refused } from '../../context'
import type { Id, OrgTeacher } from '../../records'
import { feedItem, mayDelete, ownPlace, removePost } from '../../rules/feed/feed'
import { storedMediaIds } from '../../rules/teaching/teaching'

interface Written {
  title?: string
  text: string
  medias: MediaItem[]
  isInCommunity: boolean
}

function publish({ store, now }: Context, { id: orgTeacherId, orgId }: OrgTeacher, written: Written) {
  const { title = '', text, medias, isInCommunity } = written
  // A community post may have 600 characters and 60 files, a feed post 3000 characters and 20
  // files.
  const [longest, mostFiles] = isInCommunity ? [600, 60] : [3000, 20]
  // A title alone isn't enough: there must be text or a file.
  if (!text && !medias.length) throw new Refused('发布内容不能为空')
  // A poster's title is its whole text.
  if (Math.max(title.length, text.length) > longest) throw new Refused(`内容不能超过${longest}字`)
  if (medias.length > mostFiles) throw new Refused(`最多上传${mostFiles}个文件`)
  // Files are stored only after all checks, so a refused post leaves none behind.
  const content = { title, text, medias: storedMediaIds(store, orgId, medias), isInCommunity }
  return store.dynamics.add({ orgId, orgTeacherId, savedAt: now.getTime(), ...content })
}

function remove({ id, type }: { id: Id; type: number }, context: Context) {
  const { post, member } = feedItem(context, id, type)
  // Must come before removePost, as feedItem alone doesn't settle who may delete.
  if (!mayDelete(member, post)) throw new Refused('只能删除自己发布的内容')
  removePost(context.store, post)
  return true
}

export default {
  addWork({ orgTeacherId, title, content: text, medias }, context) {
    const { id } = publish(context, ownPlace(context, orgTeacherId), { title, text, medias, isInCommunity: false })
    return { id }
  },

  addUserShare({ orgId, comment: text, medias }, context) {
    publish(context, context.memberOf(orgId), { text, medias, isInCommunity: true })
    return true
  },

  delWork: remove,
  delUserShare: remove,
} satisfies Actions<'homepage'>
