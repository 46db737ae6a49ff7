/*
 * Reads and writes what teachers record about a student in a class hour: a text, pictures and an
 * audio, for one student or for several at once. Records are read through `followedHour`, while
 * writing them and fetching phrases go through `attendedHour`; the member that comes back sets the
 * institution whose files or phrases are used. `workOf` finds the work that exists for a student
 * in the class hour, and a later save builds on it.
 */
import { type Actions, Refused } from '../../context'
import type { PhraseGroup } from '../../records'
import { classhourStudents, reInfo } from '../../rows/works'
import { attendedHour, followedHour } from '../../rules/teaching/attendance'
import { storedMediaIds, workKind, workOf } from '../../rules/teaching/teaching'
import { studentOf, summedUpEntry } from '../../rules/teaching/works'

const mostWorks = 20

export default {
  getREStuList({ classhourId }, context) {
    const [hour] = followedHour(context, classhourId)
    return classhourStudents(context.store, hour)
  },

  getREInfo({ classhourId, stuId }, context) {
    const { store } = context
    const [hour, member] = followedHour(context, classhourId)
    const entry = summedUpEntry(store, hour, stuId)
    return reInfo(store, workOf(store, hour, entry.enrollId), workKind(entry), member)
  },

  setREInfo({ classhourId, stuId, courseRemark, medias, audio, isDraft }, context) {
    const { store, now } = context
    const [hour, { id: orgTeacherId, orgId }] = attendedHour(context, classhourId)
    const { enrollId } = summedUpEntry(store, hour, stuId)
    if (medias.length > mostWorks) throw new Refused(`最多上传${mostWorks}个作品`)
    const [audioId] = storedMediaIds(store, orgId, audio ? [audio] : [])
    const content = { text: courseRemark, medias: storedMediaIds(store, orgId, medias), audioId }
    const saved = { orgTeacherId, savedAt: now.getTime(), isDraft }
    // The earlier work is spread first, so what isn't named afterwards is kept, while text, files,
    // author, time and draft state are replaced. Saving without an audio therefore drops the
    // earlier one.
    store.works.add({ ...workOf(store, hour, enrollId), classhourId, enrollId, ...content, ...saved })
    return true
  },

  /** Works that a student has already stay; a comment is never written over. */
  batchSetREInfo({ classhourId, stuIds, courseRemark, audio, isDraft }, context) {
    const { store, now } = context
    const [hour, { id: orgTeacherId, orgId }] = attendedHour(context, classhourId)
    if (!stuIds.length) throw new Refused('请至少选择一个批量点评的学员！')
    const [audioId] = storedMediaIds(store, orgId, audio ? [audio] : [])
    // A student sent twice gets one work. This pass only prepares the works, and storing starts
    // after it, so one student with a comment refuses the whole batch.
    const works = [...new Set(stuIds.map(({ id }) => id))].map((stuId) => {
      const entry = summedUpEntry(store, hour, stuId)
      const { name, aliasname } = studentOf(store, entry)
      const before = workOf(store, hour, entry.enrollId)
      // A text of mere spaces doesn't count as a comment, but an audio alone does.
      if (before?.text.trim() || before?.audioId) throw new Refused(`${name}已有点评，请返回后重新选择`)
      // The replacement is a function so that a `$` in a name isn't read as a pattern. For a
      // student with the alias 小明, “#名字#很棒” becomes “小明很棒”.
      const text = courseRemark.replaceAll('#名字#', () => aliasname || name)
      // The empty `medias` is only a default, which the earlier work's own pictures override.
      return { medias: [], ...before, classhourId, enrollId: entry.enrollId, text, audioId }
    })
    for (const work of works) store.works.add({ ...work, orgTeacherId, savedAt: now.getTime(), isDraft })
    return true
  },

  getClasshourCommonWords({ classhourId }, context) {
    const [, { orgId }] = attendedHour(context, classhourId)
    const groupsOf = (wanted: PhraseGroup['section']) =>
      context.store.phraseGroups
        .where('orgId', orgId)
        .filter(({ section }) => section === wanted)
        .map(({ title, goodList, badList }) => ({ title, goodList, badList }))
    return { classPerformanceList: groupsOf('课堂表现'), classCommentList: groupsOf('专业评价') }
  },
} satisfies Actions<'classhourstudent'>
