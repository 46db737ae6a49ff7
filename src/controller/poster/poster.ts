import { go, useScreen } from '@/app/history'
import { designs } from './designs'
import { posterContent, usePosterCode } from './posterContent'

const order = [18, 17, 16, 15, 14, 13, 12, 11, 10, 9, 7, 8, 5, 6, 1, 2, 3, 4]

/** Shows each template as it would start: with the institution's own name, and today's date. */
export function posterCtrl() {
  const { inputs } = useScreen('poster')
  return {
    previews: order.map((tplType) => ({ tplType, design: designs[tplType], poster: posterContent(designs[tplType]) })),
    qrcode: usePosterCode().qrcode,
    choose: (tplType: number) => go('editPoster1', { ...inputs, tplType }),
  }
}
