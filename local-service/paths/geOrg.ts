/*
 * Takes an organisation's application to become an exam site of an exam office, and reads it back.
 * Both actions find the record by organisation and office through siteOf, and both go through
 * examOrg before they touch it. Submitting checks everything first and writes last, so a refused
 * application leaves the earlier one as it was.
 */
import { type Actions, Refused } from '../context'
import { contactsOf } from '../rows/exams'
import { examOrg, officeAt, readContacts, siteOf } from '../rules/exams/exams'
import { mediaItemsOf, storedMediaIds } from '../rules/teaching/teaching'

export default {
  getDetail(sent, context) {
    const { store } = context
    examOrg(context, sent.orgId)
    const site = siteOf(store, sent)
    if (!site) throw new Refused('尚未向该考级办提交申请')
    // Ids, state and raw contact ids are taken out to keep them from the answer; contacts and
    // pictures return in resolved form.
    const { id, orgId, officeId, state, firstContactId, secondContactId, mediaIds, ...entered } = site
    return { ...entered, ...contactsOf(store, site), orgEnvs: mediaItemsOf(store, mediaIds) }
  },

  /** Until it is approved, an application replaces the one before it. */
  submit(sent, context) {
    const { store, now } = context
    const place = { orgId: examOrg(context, sent.orgId).id, officeId: officeAt(store, sent.officeId).id }
    const earlier = siteOf(store, place)
    const { orgName, province, city, area, addressInfo, foundingTime, orgArea, stuNum, teacherNum } = sent
    if (earlier?.state === '已通过') throw new Refused('贵机构已是该考级办的考点')
    // Zero is refused just like a missing number.
    if (!stuNum || !teacherNum) throw new Refused('请填写师生人数')
    if (foundingTime > now.getTime()) throw new Refused('开办时间不能晚于今天')
    // Carrying over the earlier id makes this a replacement, and the state starts again at 审核中.
    store.examSites.add({
      id: earlier?.id,
      state: '审核中',
      ...place,
      ...readContacts(store, sent),
      ...{ orgName, province, city, area, addressInfo, foundingTime, orgArea, stuNum, teacherNum },
      profession: sent.profession,
      orgInfo: sent.orgInfo,
      hasLicense: sent.hasLicense,
      mediaIds: storedMediaIds(store, sent.orgId, sent.orgEnvs),
      hasTakePart: sent.isOrganizedKaoJi ?? false,
      takePartInfo: sent.organizedKaoJiInfo ?? '',
    })
    return { result: true }
  },
} satisfies Actions<'geOrg'>
