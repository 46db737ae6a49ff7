import type { Id } from '@/records/id'

declare module '@/app/screens' {
  interface Screens {
    /** `centerBoHui`: the application to the exam office `kaoJiBanId` was refused, and is made again. */
    applyKaoJi: { inputs: { kaoJiBanId?: Id; centerBoHui?: boolean } }
    /** `kaoJiBoHui`: the application `geSceneApplyId` was refused, and is made again. */
    applyOnceKaoJi: { inputs: { kaoJiBanId?: Id; geSceneApplyId?: Id; kaoJiBoHui?: boolean } }
  }
}
