import { type Component, markRaw } from 'vue'
import { states } from '@/app/routes'
import { openApp } from './openApp'

type Answer = (params: any, path: string) => unknown

/** Opens a component as a screen of the running app; `answer` stands in for the service, nothing cuts the connection. */
export async function mountPiece(view: Component, answer?: Answer) {
  const load = async () => ({ default: markRaw(view) })
  states.set('piece', { name: 'piece', address: '/piece', cached: true, abstract: false, inShell: false, load })
  return openApp('piece', {
    prepare(service) {
      if (!answer) return
      service.answer = async (path, params) => {
        const body = await answer(params, path)
        return body === undefined ? undefined : { status: 200, body }
      }
    },
  })
}
