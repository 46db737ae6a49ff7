import type { Options } from 'modern-screenshot'
import { Failure } from '@/service/remote/requests'

const transparent = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'

/** Draws a part of the page as it is shown. Fails when a picture that is shown there would be missing. */
export async function drawElement(element: HTMLElement, options: Options): Promise<Blob> {
  const { domToBlob } = await import('modern-screenshot')
  const missing = new Set<string | null>()
  const drawing = await domToBlob(element, {
    ...options,
    font: false,
    // An iPhone draws without waiting for a large picture to be decoded.
    onCloneEachNode(copy) {
      if (copy instanceof HTMLImageElement) copy.decoding = 'sync'
    },
    fetch: {
      // The copy that the browser kept from showing a picture of another host can't be read.
      requestInit: { cache: 'reload' },
      placeholderImage(image) {
        missing.add(image.getAttribute('src'))
        return transparent
      },
    },
  })
  // One that isn't shown either, such as a deleted logo, holds up nothing.
  const shown = [...element.querySelectorAll('img')].filter(({ naturalWidth }) => naturalWidth > 0)
  if (shown.some((image) => missing.has(image.getAttribute('src')))) throw new Failure('图片加载失败，请重试')
  return drawing
}
