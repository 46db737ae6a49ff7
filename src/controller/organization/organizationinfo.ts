/*
 * Joins the two tabs of the institution screen. The profile comes from useOrgDetail and is shared
 * with the editors of useBasics, so that every edit goes through the same `save`. The micro-site's
 * preview is loaded apart and follows the profile. Leaving is held back while a public site is
 * incomplete.
 */
import { ref, watch } from 'vue'
import { back, go, useGoBack, useScreen } from '@/app/history'
import { prompt } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { req } from '@/service/remote/requests'
import { useBasics } from './organizationinfo/basics'
import { shareSite } from './organizationinfo/shareSite'
import { useOrgDetail } from './organizationinfo/useOrgDetail'

/** What a public micro-site can't do without; an empty list will do. */
const publicFields = [
  'excellentCourseList',
  'orgAddress',
  'orgAddressId',
  'orgCreateTime',
  'orgInfo',
  'orgIntro',
  'orgLogo',
  'orgMediaList',
  'orgName',
  'orgPhone',
  'enrollTeacherList',
] as const

/** An institution's micro-site and its basic information. */
export function organizationinfoCtrl() {
  const { orgid: orgId, state = 1 } = useScreen('organizationinfo').inputs
  const tab = ref<1 | 2>(state)
  const stored = useOrgDetail(orgId)
  const { profile, hasFailed, load, save } = stored

  const site = useLoaded(() => req('/organization/getPreView', { orgId }), { isLater: true })
  // The watch sees a new profile object, not fields changed in place, so it is the load after a
  // save that brings a fresh preview.
  watch(profile, site.load)

  useGoBack(async () => {
    const shown = profile.value
    // Leaving is free when the profile hasn't loaded, the site is closed, the user has no grant or
    // every field is filled. An empty text, 0 or null counts as unfilled, while `[]` is truthy and
    // passes.
    if (!shown?.isOrgOpen || !shown.orgHasGrant || publicFields.every((field) => shown[field])) return back()
    await prompt({ title: '温馨提示', text: '请先完善宣传资料\n或暂时关闭“对外公开“', buttons: ['我知道了'] })
  })

  return {
    tab,
    profile,
    hasFailed,
    load,
    ...useBasics(stored),
    preview: site.value,
    hasPreviewFailed: site.hasFailed,
    loadPreview: site.load,
    setOpen: (isOrgOpen: boolean) => save({ isOrgOpen }),
    // Needs a loaded preview, since title, description and picture of the link come from there and
    // not from the profile.
    share: () => shareSite(orgId, site.value.value!),
    editPublicity: () => go('OrganizationEdit', { orgid: orgId }),
  }
}
