import { expect, test } from 'vitest'
import { type PickerOptions, uploadRecord, viewerRecord } from './imagePicker'

interface Case {
  given: PickerOptions
  sent: object
  /** What this kind of capture doesn't send. */
  not?: string
}

test.each<Case>([
  { given: {}, sent: { type: 3, maximumImagesCount: 15, cutType: 2, orgId: 1, quality: 100 }, not: 'duration' },
  { given: { type: 3, cutType: 0 }, sent: { cutType: 0 } },
  { given: { type: 2, maximumImagesCount: 9 }, sent: { maximumImagesCount: 1, duration: 60 } },
  { given: { type: 4, maximumImagesCount: 5 }, sent: { maximumVideosCount: 1 }, not: 'maximumImagesCount' },
  { given: { type: 4, maximumVideosCount: 5, duration: 9999 }, sent: { maximumVideosCount: 5, duration: 9999 } },
  { given: { type: 5, width: 413, isExactlyOutput: true }, sent: { width: 413, height: 0, isExactlyOutput: true } },
  { given: { type: 1, duration: 0 }, sent: { duration: 60, naviTitleColor: '#ffffff' }, not: 'cutType' },
])('the media plug-in gets the defaults of each capture: $given', ({ given, sent, not }) => {
  const record = uploadRecord(given)
  expect(record).toMatchObject(sent)
  if (not) expect(record).not.toHaveProperty(not)
})

test('the viewer starts with the first picture', () => {
  expect(viewerRecord()).toEqual({ type: 7, position: 0, imgs: [] })
})
