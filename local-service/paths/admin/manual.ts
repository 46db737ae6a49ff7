/*
 * Returns the manual's top picture and its videos, with their ids left out.
 */
import type { Actions } from '../../context'

export default {
  getNewManual: (_, { store }) => ({
    topImg: '/storage/app/manual/top.png',
    list: Array.from(store.manual, ({ id, ...video }) => video),
  }),
} satisfies Actions<'admin'>
