/** The shared service, as `import * as Utils from '@/service/Utils'`. */
export { switchServer } from './environment'
export * from './requests'
export * from './ageRange'
export * from './classHours'
export * from './listHelpers'
export * from './recordDiff'
export * from './referenceTables'
export * from './textHelpers'
