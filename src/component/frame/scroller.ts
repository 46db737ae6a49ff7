/** What scrolls the element. */
export function scrollerOf(element: HTMLElement): HTMLElement {
  let parent = element.parentElement
  // An ancestor counts by its overflow style, even if its content currently fits.
  while (parent && !/auto|scroll/.test(getComputedStyle(parent).overflowY)) parent = parent.parentElement
  return parent ?? document.documentElement
}
