/*
 * Checks the link card of a shared record: which picture it takes from the media, and which words
 * and query each kind of record gets.
 */
import { expect, test } from 'vitest'
import type { MediaType } from '@/records/mediaItem'
import { recordCard, type SharedRecord } from './shareRecord'

const shared = { publicId: 'p1', shareImgUrl: 'logo' }

test.each<[MediaType[], string]>([
  [[0, 2, 1, 1], 'file2'],
  [[0, 0, 2], 'file1'],
  [[2], 'logo'],
])('media of the types %j give the card the picture %s', (types, thumb) => {
  // The index serves as id and address, so the expected name tells which item won: `file2` is the
  // first of type 1, a picture, and `file1` the last of type 0, a video.
  const medias = types.map((mediaType, mediaId) => ({ mediaId, mediaType, url: `file${mediaId}` }))
  expect(recordCard(shared, { kind: 'works', medias }).thumb).toBe(thumb)
})

test('a video that waits for its cover leaves the card to the picture of the service', () => {
  // This address is the placeholder that `recordCard` passes over when it looks for a video's
  // cover.
  const medias = [{ mediaId: 1, mediaType: 0, url: 'img/RE/transcoding.png' }] as const
  expect(recordCard(shared, { kind: 'dynamic', medias }).thumb).toBe('logo')
})

// The last two rows differ in `shareTitle`, which replaces the usual description, and in `source`,
// which adds the recommendation to the query.
test.each<[SharedRecord, string, string, string]>([
  [{ kind: 'works' }, '安安的学习分享', '童年不同样，我在画室，快来看安安最近学了什么？', 'isHomework=false'],
  [{ kind: 'classMessage' }, '群发详情分享', '童年不同样，我在画室，快来看看我们最新动态吧！', 'isHomework=true'],
  [{ kind: 'handIn' }, '课后作业分享', '童年不同样，我在画室，快来看看我们最新动态吧！', 'isZuoye=true'],
  [{ kind: 'dynamic' }, '安安的分享', '每个孩子都是独特的天使，我在画室，快来看看我们最新动态吧!', 'isDynamic=true'],
  [
    { kind: 'dynamic', shareTitle: '画展', source: 'published' },
    '安安的分享',
    '画展',
    'isDynamic=true&recommend_source=FXH5andpublicId=p1&recommend_orgTeachId=',
  ],
])('the card of %j', (record, title, description, query) => {
  const card = recordCard(shared, { name: '安安', institution: '画室', ...record })
  expect(card).toMatchObject({ title, description })
  // Only what follows the page's path is compared, so the configured host doesn't matter.
  expect(card.webpageUrl.split('src/growUp/shareRE.html?')[1]).toBe(`publicId=p1&${query}`)
})
