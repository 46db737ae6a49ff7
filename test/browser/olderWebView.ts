/** In a page, before the app: takes away the functions that Chrome 88 or iOS 15 lacks. */
export function becomeOlderWebView() {
  // The prototype that all built-in iterators share, two steps above an array's iterator. It is
  // reached this way because an older browser has no global name for it.
  const iterators = Object.getPrototypeOf(Object.getPrototypeOf([].values()))
  const newer: [owner: object, names: string][] = [
    [window, 'structuredClone reportError requestIdleCallback'],
    [Object, 'hasOwn groupBy'],
    [Map, 'groupBy'],
    [Array, 'fromAsync'],
    [Array.prototype, 'at findLast findLastIndex toReversed toSorted toSpliced with'],
    [String.prototype, 'at isWellFormed toWellFormed'],
    [Set.prototype, 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom'],
    [iterators, 'map filter take drop flatMap reduce toArray forEach some every find'],
    [Promise, 'withResolvers try'],
    [AbortSignal, 'abort any timeout'],
    [AbortSignal.prototype, 'reason throwIfAborted'],
    [URL, 'canParse parse'],
    [URLSearchParams.prototype, 'size'],
    [Crypto.prototype, 'randomUUID'],
    [CanvasRenderingContext2D.prototype, 'roundRect reset'],
  ]
  // Only an owner's own properties are removed, so each name must stand with the object that
  // really holds it. A name that the browser lacks does no harm, and one that can't be deleted
  // gives false instead of throwing.
  for (const [owner, names] of newer) for (const name of names.split(' ')) Reflect.deleteProperty(owner, name)
}
