/*
 * Lists exam offices, by centre or by the institution's own sites, and lets an institution choose
 * its current one.
 */
import type { Actions } from '../../context'
import { officeRow } from '../../rows/exams'
import { approvedSite, examOrg, officeAt, siteOf } from '../../rules/exams/exams'

export default {
  getKaoJiBanList(sent, context) {
    const { store } = context
    // The request has two shapes. With an id it asks for a centre's offices, and no institution is
    // involved.
    if ('id' in sent) return { kaoJiBanList: store.examOffices.where('centerId', sent.id).map(officeRow) }
    const { currentGeOfficeId } = examOrg(context, sent.orgId)
    const sites = store.examSites.where('orgId', sent.orgId).filter(({ state }) => state === sent.type)
    return { currentGeOfficeId, kaoJiBanList: sites.map(({ officeId }) => officeRow(officeAt(store, officeId))) }
  },

  setCurrentKaoJiBan({ orgId, id }, context) {
    const org = examOrg(context, orgId)
    // The office is taken from an approved site, so one without approval can't become current.
    org.currentGeOfficeId = approvedSite(context.store, { orgId, officeId: id }).officeId
    return { result: true }
  },

  getKaoJiBanWGW({ orgId, id }, context) {
    examOrg(context, orgId)
    const { banners, tabs } = officeAt(context.store, id)
    // Without a site, join is false.
    return { banners, tabs, join: siteOf(context.store, { orgId, officeId: id })?.state === '已通过' }
  },
} satisfies Actions<'kaoJi'>
