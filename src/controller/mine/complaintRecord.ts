import { useLoaded } from '@/component/loading/useLoaded'
import { req } from '@/service/remote/requests'

/** The teacher's earlier complaints, with the operator's replies. */
export const complaintRecordCtrl = () => useLoaded(async () => (await req('/user/getComplaintList', {})).contentList)
