/** A paragraph or a picture of a page on which parents sign up. */
export type PageBlock = { type: 'txt'; text: string } | { type: 'img'; url: string }
