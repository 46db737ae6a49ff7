import { getCurrentInstance, type InjectionKey, inject, provide, type Ref } from 'vue'

const key: InjectionKey<Ref<HTMLElement | undefined>> = Symbol('content')

/** Lets search and filters in a screen's head take its list back to the top, where the new rows begin. */
export const provideContent = (content: Ref<HTMLElement | undefined>) => provide(key, content)

/** For a control above a list: takes the list to its top. A control that scrolls along with the list moves nothing. */
export function useToTop(): () => void {
  const content = inject(key, undefined)
  const control = getCurrentInstance()!
  return () => {
    if (content?.value && !content.value.contains(control.proxy!.$el)) content.value.scrollTop = 0
  }
}
