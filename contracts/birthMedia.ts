import { reads } from './contract'

export default {
  /** The birthday cards: picture, thumbnail and name belong together by their position. */
  '/birthMedia/getBirthdayImg': reads<{ showImg: string[]; indexImg: string[]; imgName: string[] }>()({}),
}
