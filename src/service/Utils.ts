/** The shared service, as `import * as Utils from '@/service/Utils'`. */

export { type Account, getAccount, localAccount, logOff } from './account'
export * from './ageRange'
export * from './classHours'
export { switchServer } from './environment'
export * from './listHelpers'
export * from './permissions'
export * from './recordDiff'
export * from './referenceTables'
export * from './requests'
export { data, initData, onReset } from './scratchPad'
export * from './textHelpers'
