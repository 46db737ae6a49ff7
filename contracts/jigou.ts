import type { ClasshourClass } from '@/records/classhour'
import { reads } from './contract'
import { id } from './fields'

export default {
  '/jigou/getClass': reads<ClasshourClass>()({ classhourId: id }),
}
