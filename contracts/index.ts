/** Every path of the remote service, by type alone: the app carries no script of them. */

import type * as v from 'valibot'

// One line for each file, in the order of the alphabet.
// biome-ignore format: a list that is easy to add to
type All =
  & typeof import('./adjustClassHour').default
  & typeof import('./classes').default
  & typeof import('./classhour').default
  & typeof import('./classhourteacher').default
  & typeof import('./classroom').default
  & typeof import('./classstudent').default
  & typeof import('./course').default
  & typeof import('./enroll/classChoices').default
  & typeof import('./enrollaudition').default
  & typeof import('./jiaowu/attendance').default
  & typeof import('./jiaowu/classes').default
  & typeof import('./jiaowu/courses').default
  & typeof import('./jiaowu/statistics').default
  & typeof import('./jigou').default
  & typeof import('./pricestandard').default

export interface Paths extends All {}

export type Path = keyof Paths
type PathThat<Kind> = { [P in Path]: Paths[P]['kind'] extends Kind ? P : never }[Path]
export type ReadPath = PathThat<'read'>
export type WritePath = PathThat<'write'>

/** What the app sends. */
export type ParamsOf<P extends Path> = v.InferInput<Paths[P]['params']>
/** What an action of the local service gets. */
export type ReceivedOf<P extends Path> = v.InferOutput<Paths[P]['params']>
export type ReplyOf<P extends Path> = NonNullable<Paths[P]['reply']>[0]
