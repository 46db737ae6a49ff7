/*
 * Handles an organisation's applications to hold an exam session, and the entrance page of a
 * session that is running. An application needs an approved site at the office; the entrance is
 * then kept on the session record itself, with pictures stored as media ids and turned back into
 * media items when read. Actions on an existing session reach it through ownSession. The preview
 * works before an entrance has been saved, by falling back on the session, the organisation and
 * the office.
 */
import type { Illustrated } from '@/records/exam'
import { dateToStr, format } from '@/service/values/days'
import { type Actions, Refused } from '../context'
import type { ExamEntrance, ExamSession } from '../records'
import { blocksOf, contactsOf, pictureAddress } from '../rows/exams'
import { headmasterOf } from '../rules/exams/examCandidates'
import {
  approvedSite,
  entranceState,
  examOrg,
  isPending,
  officeAt,
  ownSession,
  pagePictureIds,
  readContacts,
  requireRunning,
  sessionRef,
  siteOf,
  siteRef,
} from '../rules/exams/exams'
import { mediaItemsOf } from '../rules/teaching/teaching'
import type { Store } from '../store'

/**
 * Both ends get the same pattern and are joined by " - ".
 */
const periodText = (...ends: [number, number]) => ends.map((end) => format(end, 'yyyy.MM.dd hh:mm')).join(' - ')

/**
 * Values to start an entrance page with, derived from the session's days and the office's own
 * introduction pictures.
 */
function pageDefaults(store: Store, { examDay, deadline, officeId }: ExamSession) {
  // A day such as 2026/12/14 with 09:00 becomes the milliseconds of that local time. A missing day
  // stays undefined, as parsing it would give NaN.
  const at = (day: string | undefined, time: string) => (day ? new Date(`${day} ${time}`).getTime() : undefined)
  return {
    kaoJiStartDate: at(examDay, '09:00'),
    kaoJiEndDate: at(examDay, '11:30'),
    applyEndDate: at(deadline, '18:00'),
    jieShao: { mediaList: mediaItemsOf(store, officeAt(store, officeId).introMediaIds) },
  }
}

export default {
  getBasicInfo({ orgId, officeId, sceneId }, context) {
    const { store } = context
    const org = examOrg(context, orgId)
    const office = store.examOffices.get(officeId)
    // Without a known office there is no site either, and the office's texts stay undefined; the
    // organisation's own data is still answered.
    const site = office && siteOf(store, { orgId, officeId: office.id })
    const address = store.addresses.get(org.addressId)
    // The site's address is taken as a whole before the organisation's, so the two are not mixed;
    // with neither, all three parts are undefined.
    const { province, city, area } = site ?? address ?? {}
    // Until there is a site, the headmaster stands in as first contact. The page defaults are
    // added only when a session is named.
    return {
      orgName: org.name,
      province,
      city,
      area,
      lifeareaName: site?.addressInfo ?? address?.lifeareaName,
      ...contactsOf(store, site ?? { firstContactId: headmasterOf(store, orgId)?.id }),
      orgRef: site && siteRef(store, site),
      applyInfo: office?.letter,
      ruleCenter: office?.siteRules,
      ruleKaoJi: office?.sessionRules,
      ...(sceneId === undefined ? {} : pageDefaults(store, ownSession(context, sceneId))),
    }
  },

  getDetail({ sceneId }, context) {
    const { store } = context
    const session = ownSession(context, sceneId)
    // A session that was not rejected answers with an empty reason.
    const { rejectReason = '', orgName, addressDetail, expectNum, expectFee, intentionTime } = session
    return {
      ...{ rejectReason, orgName, addressDetail, expectNum, expectFee, intentionTime },
      ...contactsOf(store, session),
      orgRef: siteRef(store, approvedSite(store, session)),
    }
  },

  submit(sent, context) {
    const { store, now } = context
    const { id: orgId } = examOrg(context, sent.orgId)
    // No sceneId means a new application; otherwise a stored one is being changed.
    const stored = sent.sceneId === undefined ? undefined : ownSession(context, sent.sceneId)
    if (stored && (stored.orgId !== orgId || !isPending(stored))) throw new Refused('该申请已批准，不能修改')
    // A change keeps the office of the stored session and ignores the one sent; only a new
    // application chooses its office.
    const { officeId } = approvedSite(store, stored ?? { orgId, officeId: officeAt(store, sent.officeId).id })
    const { orgName, addressDetail, expectNum, expectFee, intentionTime } = sent
    // A change keeps the id and the day of the first application, while both states are set back
    // to their starting values.
    store.examSessions.add({
      id: stored?.id,
      state: '审核中',
      submitState: '未提交',
      appliedOn: stored?.appliedOn ?? dateToStr(now),
      ...{ orgId, officeId, orgName, addressDetail, expectNum, expectFee, intentionTime },
      ...readContacts(store, sent),
    })
    return { result: true }
  },

  getEntrance({ sceneId }, context) {
    const { entrance } = ownSession(context, sceneId)
    // An empty object tells that no entrance has been saved yet.
    if (!entrance) return {}
    // The view count and the raw media ids are held back; the rest of the entrance is passed on
    // unchanged.
    const { bannerId, jieShao, anPai, views, ...page } = entrance
    const illustrated = ({ txt, mediaIds }: ExamEntrance['anPai']) => ({
      txt,
      mediaList: mediaItemsOf(context.store, mediaIds),
    })
    // mediaItemsOf works on lists, so the banner goes in as a list of one and is taken out again.
    const [banner] = mediaItemsOf(context.store, [bannerId])
    return { ...page, banner, jieShao: illustrated(jieShao), anPai: illustrated(anPai) }
  },

  setEntrance({ sceneId, banner, jieShao, anPai, ...page }, context) {
    const { store } = context
    const session = requireRunning(ownSession(context, sceneId))
    // Equal start and end times pass, here and in the periods below.
    if (page.bmEndTime < page.bmStartTime) throw new Refused('报名结束时间不能早于开始时间')
    if (page.kaoJiTimes.some(({ startTime, endTime }) => endTime < startTime)) {
      throw new Refused('考级结束时间不能早于开始时间')
    }
    // The reverse of what getEntrance does: media items become ids, stored for the session's
    // organisation.
    const stored = ({ txt, mediaList }: Illustrated) => ({
      txt,
      mediaIds: pagePictureIds(store, session.orgId, mediaList),
    })
    const [bannerId] = pagePictureIds(store, session.orgId, [banner])
    // The entrance is replaced as a whole below, so the count has to be carried over or each save
    // would set it back to 0.
    const views = session.entrance?.views ?? 0
    session.entrance = { ...page, bannerId, jieShao: stored(jieShao), anPai: stored(anPai), views }
    return { result: true }
  },

  getPreView({ sceneId }, context) {
    const { store, now } = context
    const session = ownSession(context, sceneId)
    const { entrance } = session
    const org = store.orgs.get(session.orgId)!
    const office = officeAt(store, session.officeId)
    // Without an entrance the title comes from the session's reference and the address from the
    // application, while banner, exam times and both text blocks stay undefined.
    return {
      banner: entrance && pictureAddress(mediaItemsOf(store, [entrance.bannerId]).at(0)),
      title: entrance?.title ?? sessionRef(store, session),
      state: entranceState(store, session, now),
      pageViews: entrance?.views ?? 0,
      baoMingTime: entrance ? periodText(entrance.bmStartTime, entrance.bmEndTime) : '',
      kaoJiTime: entrance?.kaoJiTimes.map(({ startTime, endTime }) => periodText(startTime, endTime)).join('<br>'),
      kaoJiAddress: entrance?.address ?? session.addressDetail,
      orgName: org.name,
      orgLogo: org.logoLink,
      orgPhone: contactsOf(store, session).firstContactsPhone,
      kaoJiBan: office.name,
      kaoJiBanLogo: office.logo,
      kaoJiBanId: office.id,
      jieShao: entrance && blocksOf(store, entrance.jieShao),
      anPai: entrance && blocksOf(store, entrance.anPai),
    }
  },
} satisfies Actions<'geOrgSceneApply'>
