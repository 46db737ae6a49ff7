/** The shared service, as `import * as Utils from '@/service/Utils'`. */
export { switchServer } from './environment'
export * from './requests'
