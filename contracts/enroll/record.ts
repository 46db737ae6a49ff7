import type { StudentRecord } from '@/records/student'
import { reads } from '../contract'
import { id } from '../fields'

export default {
  '/enroll/getenrollstatusinfo': reads<StudentRecord>()({ userId: id, enrollId: id, enrollTeacherId: id }),
}
