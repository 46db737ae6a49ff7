import { senderTags } from '@/records/noticeCategory'
import { getRole } from '@/service/session/permissions'

export const maySendNotices = () => getRole(senderTags)

/** What the screens of notices say to everybody else. */
export const noRight = '您尚无此权限，请联系机构管理老师!'
