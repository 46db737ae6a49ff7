/*
 * Answers the feed of an organisation and the posts shared in the community. Both start from
 * postsOf, which is split by isInCommunity, then narrow the posts by time and search, and only
 * then cut out a page and turn it into rows. The theme search supplies the class hour ids by which
 * the feed can be searched. Reactions that are new to the member are counted along with either
 * list.
 */
import { addDays, dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import type { Id } from '../../records'
import { portraitOf, workRecord } from '../../rows/feed'
import {
  classOf,
  feedItem,
  hourOf,
  isInCommunity,
  isShownTo,
  newReactionsFor,
  ownPlace,
  type Post,
  postsOf,
  sharedWork,
  within,
} from '../../rules/feed/feed'
import { offersOf } from '../../rules/mall/offers'
import { staffCard, studentOf } from '../../rules/teaching/works'
import type { Store } from '../../store'

/** The id under which each kind of search finds an item; a theme goes by the ids of its class hours. */
const searchedId = {
  // A post without a student gives undefined, which matches no id sent.
  搜学员: (_, post) => ('enrollId' in post ? post.enrollId : undefined),
  搜老师: (_, post) => post.orgTeacherId,
  搜班级: (store, post) => classOf(store, post)?.id,
  搜主题: (store, post) => hourOf(store, post)?.id,
} satisfies Record<string, (store: Store, post: Post) => Id | undefined>

/** What a post in the community is found by. */
function wordsOf(store: Store, post: Post) {
  // Only a post that shares a work adds the names of its student and class; others are found by
  // text and publisher.
  const work = sharedWork(store, post)
  const source = work ? [studentOf(store, work).name, classOf(store, work)?.name] : []
  return [post.text, staffCard(store, post.orgTeacherId).name, ...source]
}

export default {
  getWorkRecord({ orgId, orgTeacherId, index, num, searchType, idList = [], startDate, endDate }, context) {
    const { store, now } = context
    context.memberOf(orgId)
    const member = ownPlace(context, orgTeacherId)
    // Kept apart from the filters below, because isMyNoData has to know whether there are posts at
    // all.
    const published = postsOf(store, member.orgId).filter((post) => !isInCommunity(post))
    // Without dates the last 30 days up to now are shown. Without a searchType all of those pass;
    // with one, an empty idList finds nothing.
    const found = published
      .filter(within(startDate ?? new Date(addDays(dateToStr(now), -30)), endDate ?? now))
      .filter((post) => isShownTo(store, member, post))
      .filter((post) => !searchType || idList.some((id) => id === searchedId[searchType](store, post)))
    const unread = newReactionsFor(store, member)
    // The number of posts is taken before the page is cut. isMyNoData means that posts exist but
    // none was found, which differs from a feed that is still empty.
    return {
      workRecords: found.slice(index, index + num).map((post) => workRecord(store, post, member)),
      workNum: found.length,
      isMyNoData: published.length > 0 && found.length === 0,
      remarkNum: unread.length,
      imgRemark: unread.length ? portraitOf(store, unread[0].given) : '',
      ...offersOf(store, member.orgId, dateToStr(now)),
    }
  },

  getShareWorks({ orgId, content, startTime, endTime, index, num }, { store, memberOf }) {
    const member = memberOf(orgId)
    // An empty content finds all posts in the period. A class name may be missing, hence the
    // optional call on words.
    const found = postsOf(store, orgId)
      .filter(isInCommunity)
      .filter(within(startTime, endTime))
      .filter((post) => !content || wordsOf(store, post).some((words) => words?.includes(content)))
    return {
      workRecords: found.slice(index, index + num).map((post) => workRecord(store, post, member)),
      workNum: found.length,
      remarkNum: newReactionsFor(store, member).length,
    }
  },

  getWork({ id, type }, context) {
    const { post, member } = feedItem(context, id, type)
    return { workRecord: workRecord(context.store, post, member) }
  },

  searchThemeList({ orgId, searchTxt }, { store, memberOf }) {
    memberOf(orgId)
    // Hours with the same theme are gathered in one entry: if hours a and b share a theme, it
    // appears once with the idList [a, b].
    const themes = new Map<string, Id[]>()
    for (const { id: classId } of store.classes.where('orgId', orgId)) {
      for (const { id, theme } of store.classHours.where('classId', classId)) {
        // Hours without a theme are skipped.
        if (theme?.includes(searchTxt)) themes.set(theme, [...(themes.get(theme) ?? []), id])
      }
    }
    return { themeList: [...themes].map(([theme, idList]) => ({ theme, idList })) }
  },
} satisfies Actions<'homepage'>
