/*
 * Covers what a teacher prepares before a lesson: theme, handout and files, the summary notes, and
 * the preview for parents. Theme, handout and notes are written straight onto the class hour
 * record, while the preview is a record of its own, found through previewOf. A preview must have
 * been saved with contents before it can be pushed, and the pushed mark is then shown with the
 * lesson's preparation.
 */
import { type Actions, Refused } from '../../context'
import type { LessonPreview } from '../../records'
import { attachedLesson } from '../../rows/headquarters'
import { previewItems } from '../../rows/teaching'
import { attendedHour } from '../../rules/teaching/attendance'
import { filesOf, keepFiles, mediaItemsOf, storedMediaIds } from '../../rules/teaching/teaching'
import type { Store } from '../../store'

/**
 * Takes the first preview stored for the hour; undefined means none has been saved yet.
 */
const previewOf = (store: Store, classhourId: number): LessonPreview | undefined =>
  store.lessonPreviews.where('classhourId', classhourId)[0]

export default {
  getPerClasshour({ classhourId }, context) {
    const { store } = context
    const [hour, member] = attendedHour(context, classhourId)
    const files = filesOf(store, hour)
    return {
      theme: hour.theme,
      content: hour.handout ?? '',
      medias: mediaItemsOf(
        store,
        files.map(({ mediaId }) => mediaId),
      ),
      classhourMediaIds: files.map(({ id }) => id),
      isNoticePush: previewOf(store, hour.id)?.isPushed ?? false,
      ...attachedLesson(store, hour, member, context.now),
    }
  },

  setPerClasshour({ classhourId, theme, content, medias }, context) {
    const { store } = context
    const [hour, member] = attendedHour(context, classhourId)
    // Leaving medias out keeps the files as they are, whereas an empty list is passed on to
    // keepFiles as the new list.
    if (medias) keepFiles(store, hour, storedMediaIds(store, member.orgId, medias))
    // Only a missing value falls back to the stored one, so an empty string does clear the theme
    // or the handout.
    hour.theme = theme ?? hour.theme
    hour.handout = content ?? hour.handout
    // The files are read again after keepFiles has run, so the ids returned belong to the list now
    // held.
    return { classhourMediaIds: filesOf(store, hour).map(({ id }) => id) }
  },

  updateclasshoursummarycontent({ classhourId, summaryContent, teacherId }, context) {
    context.requireOwnPlace(teacherId)
    const [hour] = attendedHour(context, classhourId)
    hour.notes = summaryContent
    return true
  },

  getPerClasshourNotice({ classhourId }, context) {
    const { store } = context
    const [hour] = attendedHour(context, classhourId)
    const preview = previewOf(store, hour.id)
    const shown = store.orgTeachers.get(preview?.orgTeacherId)
    return {
      teachId: shown?.id ?? '',
      teachName: shown?.aliasname ?? '',
      teachIco: store.teachers.get(shown?.teacherId)?.portraitLink ?? '',
      contents: preview ? previewItems(store, preview) : [],
    }
  },

  /** A preview that was sent stays so when it is changed, until it is emptied. */
  setPerClasshourNotice({ classhourId, teachId, contents }, context) {
    const { store } = context
    const [hour, { orgId }] = attendedHour(context, classhourId)
    // An empty teachId means that no teacher is shown; any other must belong to the organisation
    // of the caller.
    if (teachId !== '' && store.orgTeachers.get(teachId)?.orgId !== orgId) throw new Refused('所选老师已不在该机构')
    // Its id lets the save reuse the existing record, and its isPushed is carried over only while
    // contents remain. Emptying a pushed preview resets the mark, so it has to be pushed again
    // once refilled.
    const before = previewOf(store, hour.id)
    store.lessonPreviews.add({
      id: before?.id,
      classhourId: hour.id,
      orgTeacherId: teachId || undefined,
      contents: contents.map((item) =>
        item.type === '文本' ? { txt: item.txt } : { mediaId: storedMediaIds(store, orgId, [item.media])[0] },
      ),
      isPushed: contents.length > 0 && before?.isPushed === true,
    })
    return true
  },

  perClasshourNoticePush({ classhourId }, context) {
    const [hour] = attendedHour(context, classhourId)
    const preview = previewOf(context.store, hour.id)
    // Refuses both when no preview was saved and when the saved one is empty.
    if (!preview?.contents.length) throw new Refused('课前预告内容不能为空！')
    preview.isPushed = true
    return true
  },
} satisfies Actions<'classhour'>
