/*
 * Checks the answers of `checkImg` against a stubbed `fetch`.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { checkImg } from './checkImg'

afterEach(() => vi.unstubAllGlobals())

// 2097152 bytes are exactly 2 MiB and still pass. The fourth row breaks two rules and gets the
// message of the one checked first.
test.each([
  ['a.jpg', 200, '2097152', undefined],
  ['a.jpg', 200, undefined, undefined],
  ['a.jpg', 200, '2097153', '图片尺寸不符合要求(二寸)'],
  ['a.JPG', 200, '2097153', '图片格式不符合要求(二寸)'],
  ['a.jpg', 404, '10', '照片读取失败，请重新上传'],
])('%s, answered with %i and a length of %s: %s', async (address, status, length, problem) => {
  // Unlike real headers, a Map minds the case of its keys.
  vi.stubGlobal('fetch', async () => ({ status, headers: new Map([['Content-Length', length]]) }))
  expect(await checkImg(address, 2, '二寸')).toBe(problem)
})
