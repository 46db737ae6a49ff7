import type { BookableStudent } from '@/records/trial'
import { reads } from '../contract'
import { id } from '../fields'

export default {
  '/enroll/getOrderTryCourseStu': reads<{ stuList: BookableStudent[] }>()({ orgId: id, classhourId: id }),
}
