/*
 * Gives a teacher one student's review for a class hour along with the ratings it received. The
 * student is resolved to an enrollment, which then leads to both the work and the ratings. An
 * unpublished review is treated as absent, while the ratings are listed regardless.
 */
import { momentText } from '@/service/values/days'
import type { Actions } from '../../context'
import { objectPath } from '../../objects'
import type { StudentRating } from '../../records'
import { ratingsOf, reviewedHour } from '../../rules/teaching/ratings'
import { workOf } from '../../rules/teaching/teaching'
import { staffCard, summedUpEntry } from '../../rules/teaching/works'
import type { Store } from '../../store'

const starsOf = ({ mark, comment, savedAt }: StudentRating) => ({ mark, comment, datetime: savedAt })

/**
 * A rating comes from a parent or from staff. If no parent is found for it, the rater is taken
 * from the staff card, and both are brought to the same three fields.
 */
function raterOf(store: Store, { orgTeacherId, parentId }: StudentRating) {
  const parent = store.parents.get(parentId)
  const { userId, name, img } = parent
    ? { userId: parent.id, name: parent.name, img: parent.portraitLink ?? '' }
    : staffCard(store, orgTeacherId)
  return { userId, userAliasname: name, portrait_link: img }
}

export default {
  getclasshourstudentcommentandremarklistforteacher({ classhourId, stuId, userId, page, num }, context) {
    const { store } = context
    context.requireSelf(userId)
    const [hour, member] = reviewedHour(context, classhourId)
    const { enrollId } = summedUpEntry(store, hour, stuId)
    const saved = workOf(store, hour, enrollId)
    // A draft is handled like no review at all, so its text, time and pictures stay out of the
    // answer.
    const work = saved?.isDraft ? undefined : saved
    const teacher = staffCard(store, work?.orgTeacherId)
    // Media ids no longer in the store drop out through the empty list, and mediaNum counts only
    // the links that remain.
    const mediaLinkList = (work?.medias ?? [])
      .flatMap((id) => store.medias.get(id) ?? [])
      .filter(({ mediaType, isDisabled }) => mediaType === 1 && !isDisabled)
      .map(({ key }) => objectPath + key)
    const ratings = ratingsOf(store, hour, enrollId)
    // Searched among all ratings rather than the requested page, so the caller's own is reported
    // whichever page is asked for.
    const own = ratings.find(({ orgTeacherId }) => orgTeacherId === member.id)
    // Pages count from 1: page 2 with num 10 takes the ratings at positions 10 to 19, and a page
    // past the end is empty.
    return {
      classhourStudentCommentAndRemarkList: {
        commentTeacherAliasname: teacher.name,
        commentTeacherPortraitLink: teacher.img,
        commentDatetime: work ? momentText(work.savedAt) : '',
        comment: work?.text ?? '',
        mediaLinkList,
        mediaNum: mediaLinkList.length,
        isUserRemarked: own !== undefined,
        userRemark: own && starsOf(own),
        classhourStuRemarkList: ratings
          .slice((page - 1) * num, page * num)
          .map((rating) => ({ id: rating.id, stuId, classhourId, ...starsOf(rating), ...raterOf(store, rating) })),
      },
    }
  },
} satisfies Actions<'classhourstudent'>
