import type { Component } from 'vue'
import { go } from '@/app/history'
import { addState } from '@/app/states'

declare module '@/app/screens' {
  interface UnlistedStates {
    pieces: object
  }
}

type Load = () => Promise<{ default: Component }>

/**
 * A piece adds itself by a file: NAME.sample.vue is shown on the page, NAME.screen.vue as a screen of its own.
 * (In a file called just NAME.vue the tag <NAME> would mean that file itself.)
 */
const onPage = import.meta.glob<{ default: Component }>('./*.sample.vue')
const ownScreen = import.meta.glob<{ default: Component }>('./*.screen.vue')

const byName = (files: Record<string, Load>) =>
  Object.entries(files).map(([file, load]) => ({ name: file.split(/[/.]+/)[1], load }))

export const samples = byName(onPage)
export const sampleScreens = byName(ownScreen)

/** Shows every shared piece with sample data. */
export function showPieces() {
  addState('pieces', () => import('./index.vue'))
  for (const { name, load } of sampleScreens) addState(name, load)
  return go('pieces')
}
