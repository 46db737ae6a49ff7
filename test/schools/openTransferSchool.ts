import type { Charge } from '#service/records/index'
import { openApp } from '../app/openApp'
import { transferSchool } from './transferSchool'

/** The app on an empty backdrop, for the academic staff of the school that has students to move. */
export async function openTransferSchool(terms?: Partial<Charge>) {
  const app = await openApp('blank', { as: 'academic' })
  const { store } = app.service
  async function taps(...texts: string[]) {
    for (const text of texts) await app.tap(text)
  }
  /** Closes the message with the text. */
  async function told(text: string, button = '确定') {
    app.find(text)
    await app.tap(button)
  }
  return { app, store, taps, told, ...transferSchool(store, terms) }
}
