import { reads } from './contract'

export default {
  /** The first levels; those below them are fixed in the app. */
  '/subject/getsubject': reads<{ selectSubject: { name: string }[] }>()({}),
}
