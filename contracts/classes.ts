import { writes } from './contract'
import { id } from './fields'

export default {
  '/classes/deleteclassbyclassid': writes<unknown>()({ id }),
}
