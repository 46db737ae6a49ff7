import { beforeEach, vi } from 'vitest'

const rowHeight = 100
const content = () => document.querySelector('main')!

/**
 * Nothing has a size in a test, so a paged list would load all its pages at once: this gives each of its rows a height,
 * for the tests of the calling file. What it returns scrolls to the end of the list.
 */
export function useScrolling(rowSelector: string) {
  const height = () => document.querySelectorAll(rowSelector).length * rowHeight
  beforeEach(() => {
    const measure = vi.spyOn(Element.prototype, 'getBoundingClientRect').mockImplementation(function (this: Element) {
      return new DOMRect(0, this.matches('.van-list__placeholder') ? height() - content().scrollTop : 0, 0, 0)
    })
    return () => measure.mockRestore()
  })

  return async (app: { settle(): Promise<void> }) => {
    content().scrollTop = height() - 5 * rowHeight
    for (const scrolled of [content(), window]) scrolled.dispatchEvent(new Event('scroll'))
    await app.settle()
  }
}
