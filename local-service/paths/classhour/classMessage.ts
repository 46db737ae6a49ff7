/*
 * Reads and publishes the message of a class hour, made of text, files and an optional audio.
 * classMessageOf finds the message that is already there, both to show it and to save under its
 * id. Reading goes through followedHour or publishedMessage, writing through attendedHour.
 */
import { type Actions, Refused } from '../../context'
import { remarkDetail } from '../../rows/homework'
import { responseCounts } from '../../rows/responses'
import { filesOf } from '../../rows/works'
import { attendedHour, followedHour } from '../../rules/teaching/attendance'
import { classMessageOf, publishedMessage } from '../../rules/teaching/homework'
import { storedMediaIds } from '../../rules/teaching/teaching'

const mostFiles = 60

export default {
  getHomeworkInfo({ classhourId }, context) {
    const { store } = context
    const [hour, member] = followedHour(context, classhourId)
    const message = classMessageOf(store, hour)
    // Having no message yet is no error: the answer has empty content and zero counts, and carries
    // no id.
    if (!message) return { homework: '', medias: [], audio: null, isPush: false, giveNum: 0, newNum: 0, isNew: false }
    const item = { id: message.id, contentId: message.id, type: 2, isPush: true }
    return { ...item, homework: message.text, ...filesOf(store, message), ...responseCounts(store, message.id, member) }
  },

  /** A message that is published again keeps its likes and comments. */
  setHomework({ classhourId, homework, medias, audio }, context) {
    const { store, now } = context
    const [hour, { id: orgTeacherId, orgId }] = attendedHour(context, classhourId)
    // Exactly 60 files still pass, and the audio is not counted among them.
    if (medias.length > mostFiles) throw new Refused(`最多上传${mostFiles}个文件`)
    const [audioId] = storedMediaIds(store, orgId, audio ? [audio] : [])
    const content = { text: homework, medias: storedMediaIds(store, orgId, medias), audioId }
    // Responses are counted by message id, so the earlier id has to be passed on; for a first
    // message it is undefined.
    const { id } = classMessageOf(store, hour) ?? {}
    store.classMessages.add({ id, classhourId, orgTeacherId, savedAt: now.getTime(), ...content })
    return true
  },

  getHomeworkDetail({ classhourId }, context) {
    const { post, member } = publishedMessage(context, classhourId)
    return remarkDetail(context.store, post, member)
  },
} satisfies Actions<'classhour'>
