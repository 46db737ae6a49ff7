// What the app calls and the oldest web views that it runs in (Chrome 88, iOS 15) lack.

function supply(owner: object, name: string, value: unknown) {
  // `in` also finds inherited members, so what the web view has itself is kept. Defined this way
  // the method isn't enumerable, and a `for…in` over an array doesn't meet it.
  if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
}

type Test = (item: unknown, index: number, list: unknown[]) => unknown

function at(this: ArrayLike<unknown>, index: number) {
  // With three items, -1 reads index 2; beyond either end the result is undefined.
  return this[index < 0 ? index + this.length : index]
}
supply(Array.prototype, 'at', at)
supply(String.prototype, 'at', at)

supply(Array.prototype, 'findLastIndex', function (this: unknown[], test: Test) {
  let index = this.length - 1
  while (index >= 0 && !test(this[index], index, this)) index--
  return index
})

supply(Array.prototype, 'findLast', function (this: unknown[], test: Test) {
  // Without a match the index is -1, which no array item has, so this gives undefined.
  return this[this.findLastIndex(test)]
})

supply(Object, 'hasOwn', (owner: object, name: PropertyKey) => !!Object.getOwnPropertyDescriptor(owner, name))

supply(AbortSignal, 'timeout', (milliseconds: number) => {
  const controller = new AbortController()
  setTimeout(() => controller.abort(), milliseconds)
  return controller.signal
})
