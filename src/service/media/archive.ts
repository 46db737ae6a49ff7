import { checkAlert } from '@/app/prompts'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/** Archived media can't be saved to the phone until the service has restored them, which the user is offered. */
export async function canBeSaved(ids: (Id | undefined)[], enrollId: Id = ''): Promise<boolean> {
  const mediaIds = ids.map((id) => id || null)
  const reply = await req('/mediaIsArchive/getMediaIsArchive', { mediaIds, enrollId, orgId: getLogin.orgId })
  const reason = reply?.reason
  if (!reason) return true
  if ((await checkAlert(reason, '确认恢复', '取消')) === '确认恢复') {
    await change('/mediaIsArchive/downloadArchiveImages', { mediaIds })
  }
  return false
}
