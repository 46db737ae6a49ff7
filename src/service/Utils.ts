/** The shared service, as `import * as Utils from '@/service/Utils'`. */

export { type Account, getAccount, localAccount, logOff } from './account'
export * from './ageRange'
export * from './album'
export * from './classHours'
export { switchServer } from './environment'
export * from './headquarters'
export * from './hotUpdate'
export * from './listHelpers'
export * from './media'
export * from './payment'
export * from './permissions'
export * from './recordDiff'
export * from './referenceTables'
export * from './requests'
export { data, initData, onReset } from './scratchPad'
export * from './sharing'
export { hideTab, setMyIsNew, showTab } from './shell'
export * from './textHelpers'
export {
  constant,
  handleMediaDisabled,
  hideUploadLoading,
  showUploadLoading,
  upLoadBlobHandle,
  upLoadHandle,
  upLoadImg,
  uploadBlobQcloud,
  uploadFileQcloud,
} from './upload'
