import { type Component, h, markRaw, ref } from 'vue'
import { addState } from '@/app/states'
import { type Account, openApp } from './openApp'

declare module '@/app/screens' {
  interface UnlistedStates {
    piece: object
  }
}

type Answer = (params: any, path: string) => unknown

/** Opens a component as a screen of the running app; `answer` stands in for the service, nothing cuts the connection. */
export async function mountPiece(view: Component, answer?: Answer, as?: Account) {
  addState('piece', async () => ({ default: markRaw(view) }))
  return openApp('piece', {
    as,
    prepare(service) {
      if (!answer) return
      service.answer = async (path, params) => {
        const body = await answer(params, path)
        return body === undefined ? undefined : { status: 200, body }
      }
    },
  })
}

/** Opens a field as the only thing on a screen, with a model of its own. */
export async function mountField(field: Component, props: object, initial: unknown) {
  const value = ref(initial)
  const onUpdate = (entered: unknown) => {
    value.value = entered
  }
  const app = await mountPiece({
    render: () => h(field, { ...props, modelValue: value.value, 'onUpdate:modelValue': onUpdate }),
  })
  return { ...app, value: () => value.value }
}
