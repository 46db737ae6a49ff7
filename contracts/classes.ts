import { sets } from './contract'
import { id } from './fields'

export default {
  '/classes/deleteclassbyclassid': sets<unknown, 'truthyReply'>(['classes'])({ id }),
}
