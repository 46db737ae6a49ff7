/*
 * Builds the address of an institution's public page and offers it as a link, with a QR code of
 * the same address as a further choice. The texts and the picture come from the preview.
 */
import { offerLink } from '@/component/share/offerShare'
import type { Id } from '@/records/id'
import type { OrgPreview } from '@/records/orgDetail'
import { saveQrCode } from '@/service/media/qrCode'
import { conf } from '@/service/remote/environment'
import { ownPlaceIn } from '@/service/session/institutions'

/** The link names the institution that is shown, and the teacher as one of it. */
export async function shareSite(orgId: Id, { orgName, shareDescribe, orgLogo }: OrgPreview) {
  // Without a place in this institution the last parameter stays empty, rather than reading
  // "undefined".
  const query = `orgId=${orgId}&recommend_source=WGW&recommend_orgTeachId=${(await ownPlaceIn(orgId)) ?? ''}`
  const webpageUrl = `${conf.shareLink}src/growUp/organizationShow.html?${query}`
  await offerLink(
    { title: orgName, description: shareDescribe ?? '', thumb: orgLogo, webpageUrl },
    { 生成二维码: () => saveQrCode(webpageUrl) },
  )
}
