/*
 * Serves the birthday card pictures, numbered from 1, with thumbnails and names in the same order.
 */
import type { Actions } from '../context'
import { cardNames } from '../rules/students/birthdayCards'

const showImg = cardNames.map((_, index) => `/storage/app/birthday/${index + 1}.png`)

export default {
  getBirthdayImg: () => ({
    showImg,
    indexImg: showImg.map((picture) => `${picture}?imageView2/2/w/240/h/240`),
    imgName: cardNames,
  }),
} satisfies Actions<'birthMedia'>
