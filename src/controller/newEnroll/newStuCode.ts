/*
 * Builds the link behind the registration code from the login state and the chosen source. The
 * link is computed, so a new source, referrer or template changes it at once. The template comes
 * with the recruitment figures, whose loader is used here when it isn't known yet.
 */
import { computed, reactive } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOriginType, pickReferrer } from '@/component/students/origin'
import type { Id } from '@/records/id'
import { conf, getLogin } from '@/service/remote/environment'
import { loadEnrollHomeInfo } from './enrollHome'

/** The code by which parents register their child themselves; it names the teacher, the source and the referrer. */
export function newStuCodeCtrl() {
  // The choice is what the sheet marks, the source is the text that goes into the link. They
  // differ for a referral, where the source names the referrer's family.
  const form = reactive({ choice: '到访', source: '到访', referrerId: '' as Id })
  // With a template at hand the link is ready, and no request is made on opening.
  const { hasFailed, load } = useLoaded(loadEnrollHomeInfo, { isLater: Boolean(getLogin.newStuQRCodeTemplate) })

  // Until the template has arrived there is no link. Empty values are left out: without a referrer
  // the query ends after orgId. The others are encoded, so 到访 is sent as %E5%88%B0%E8%AE%BF.
  const link = computed(() => {
    const { newStuQRCodeTemplate: template, orgTeacherId: teachId, orgId } = getLogin
    if (!template) return
    const query = Object.entries({ teachId, source: form.source, orgId, enrollId: form.referrerId })
      .filter(([, value]) => value !== '')
      .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    return `${conf.shareLink}src/pc2/createStu/createStu-${template}.html?${query.join('&')}`
  })

  /** A referrer stays in the code when another source is chosen. */
  async function chooseSource() {
    const choice = await chooseOriginType(form.choice)
    if (choice === '转介绍') {
      // Leaving the picker without a referrer changes nothing, so the previous choice and source
      // stay together.
      const chosen = await pickReferrer(form.referrerId)
      if (chosen) Object.assign(form, { choice, source: `推荐人：${chosen.name}家长`, referrerId: chosen.referrerId })
    } else if (choice) {
      Object.assign(form, { choice, source: choice })
    }
  }

  return { form, link, hasFailed, load, chooseSource }
}
