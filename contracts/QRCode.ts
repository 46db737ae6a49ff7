import { reads } from './contract'
import { text } from './fields'

export default {
  /** The reply is the picture: an address or a data URL. */
  '/QRCode/create': reads<string>()({ htmLink: text }),
}
