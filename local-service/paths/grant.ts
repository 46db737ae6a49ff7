/*
 * Reads and changes what a teacher may do in an organisation, which is held as tags on the
 * teacher's record. Changes come either as switches for single tags or as a list of older role
 * codes, which is first translated into such switches. The posts go through givePost instead,
 * which has its own rule on who may give them.
 */
import { type Actions, type Context, Refused } from '../context'
import type { OrgTeacher } from '../records'
import { grantOf, isHead, managedTeacher, movePost, requireWorking, switchTags } from '../rules/staff/grants'
import { isReviewer } from '../rules/teaching/ratings'

/** The tags behind the older codes of roles: the first is given with the role, and all are taken with it. */
const roleTags = {
  2: ['guanli_tag'],
  3: ['jiaowu_all_tag', 'jiaowu_self_tag'],
  4: ['jiaoxue_tag'],
  5: ['zs_trace_tag'],
}

/** The switches that turn a teacher's roles into the listed ones. */
function switchesFor({ tags }: OrgTeacher, codes: string[]) {
  // With codes ['4'] and tags ['guanli_tag'] this gives guanli_tag false and jiaoxue_tag true. The
  // keys of roleTags arrive as strings, so the codes must be strings too.
  const switches = Object.entries(roleTags).flatMap(([code, own]): [string, boolean][] => {
    const held = own.filter((tag) => tags.includes(tag))
    if (!codes.includes(code)) return held.map((tag) => [tag, false])
    // A role that is held through one of its tags stays as it is: with code 3 and only
    // jiaowu_self_tag, jiaowu_all_tag is not added.
    return held.length ? [] : [[own[0], true]]
  })
  return Object.fromEntries(switches)
}

function givePost(context: Context, post: string, teacher: OrgTeacher) {
  // The two highest posts can be given only by the boss; other posts also by the ceo.
  const givers = post === 'boss_tag' || post === 'ceo_tag' ? ['boss_tag'] : ['boss_tag', 'ceo_tag']
  context.requireTag(teacher.orgId, ...givers)
  requireWorking(teacher)
  movePost(context.store, post, teacher)
}

export default {
  getbyorgteacherid({ orgTeacherId }, { store, memberOf, teacher }) {
    const asked = store.orgTeachers.get(orgTeacherId)
    if (!asked) throw new Refused('该老师不存在')
    // Who has left can still learn of it.
    if (asked.teacherId !== teacher?.id) memberOf(asked.orgId)
    return {
      grant: grantOf(asked),
      dismissTag: asked.isDismissed,
      isKaoJiAdmin: asked.isKaoJiAdmin,
    }
  },

  updatebyorgidanduseridfororgteacher(sent, context) {
    context.requireSelf(sent.userId)
    const { teacher, manager } = managedTeacher(context, sent.orgTeacherId, sent.orgId)
    // Code 1 has no entry in roleTags. For a teacher who is not yet a head it hands over the boss
    // post, and the other codes are not read; for a head it is passed over and the other codes are
    // switched.
    if ('grant' in sent) switchTags(manager, teacher, sent.grant)
    else if (sent.grantList.includes('1') && !isHead(teacher)) givePost(context, 'boss_tag', teacher)
    else switchTags(manager, teacher, switchesFor(teacher, sent.grantList))
    return { grant: grantOf(teacher) }
  },

  setPost({ orgId, post, teachId }, context) {
    givePost(context, post, managedTeacher(context, teachId, orgId).teacher)
    return true
  },

  isclassteacher({ orgId, userId }, { memberOf, requireSelf }) {
    requireSelf(userId)
    const member = memberOf(orgId)
    // The answer is 2 for a reviewer, otherwise 1 or 0 for having the teaching tag or not.
    return { isClassTeacher: isReviewer(member) ? 2 : Number(member.tags.includes('jiaoxue_tag')) }
  },
} satisfies Actions<'grant'>
