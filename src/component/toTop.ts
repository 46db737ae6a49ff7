import { type InjectionKey, inject, provide } from 'vue'

const key: InjectionKey<() => void> = Symbol('toTop')

/** Lets search and filters in a screen take its list back to the top, where the new rows begin. */
export const provideToTop = (toTop: () => void) => provide(key, toTop)

export const useToTop = () => inject(key, () => {})
