/*
 * Lists the enrolments for an activity, narrowed by a search text and a role. The watch on the
 * filter starts a new load on each change, so whoever sets a field needn't call load.
 */
import { reactive, watch } from 'vue'
import { ask, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { EnrollRecord } from '@/records/activity'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

export const roles = ['不限', '团长', '团员'] as const

/** Who has enrolled online for an activity. */
export function ActivityRecordCtrl() {
  const pageId = useScreen('activityRecord').inputs.id
  const filter = reactive({ searchValue: '', role: '不限' as (typeof roles)[number] })

  const {
    value: records,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const { searchValue, role } = filter
    // For isCaptain, "不限" gives undefined, "团长" true and "团员" false.
    const asked = {
      orgId: getLogin.orgId,
      pageId,
      searchValue,
      isCaptain: role === '不限' ? undefined : role === '团长',
    }
    return (await req('/miniWeb/getActivityMemberList', asked, { quiet: true })).enrollRecordList
  })
  watch(filter, load)

  async function open({ id }: EnrollRecord) {
    await ask('activityDetail', { id })
    // Clearing the text already loads through the watch; calling load as well would ask twice.
    if (filter.searchValue) filter.searchValue = ''
    else await load()
  }

  return { filter, records, hasFailed, load, open }
}
