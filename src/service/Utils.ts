/** The shared service, as `import * as Utils from '@/service/Utils'`. */

export * from '@/service/classes/ageRange'
export * from '@/service/classes/classHours'
export * from '@/service/fees/payment'
export { data, initData, onReset } from '@/service/handOver/scratchPad'
export * from '@/service/media/album'
export * from '@/service/media/media'
export * from '@/service/media/sharing'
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
} from '@/service/media/upload'
export * from '@/service/reference/referenceTables'
export { switchServer } from '@/service/remote/environment'
export * from '@/service/remote/requests'
export { type Account, getAccount, localAccount, logOff } from '@/service/session/account'
export * from '@/service/session/headquarters'
export * from '@/service/session/hotUpdate'
export * from '@/service/session/permissions'
export { hideTab, setMyIsNew, showTab } from '@/service/session/shell'
export * from '@/service/text/listHelpers'
export * from '@/service/text/textHelpers'
export * from '@/service/values/recordDiff'
