/** What the service stores. Numbers that follow from other records are computed when they are asked for. */

export type * from './catalogue'
export type * from './classHours'
export type * from './fees'
export type * from './id'
export type * from './institutions'
export type * from './mail'
export type * from './mall'
export type * from './matches'
export type * from './media'
export type * from './releases'
export type * from './students'
export type * from './teaching'
