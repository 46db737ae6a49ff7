/** Keeps the open lists of feed items true without loading them again, so that they keep their search and place. */

import { onScopeDispose } from 'vue'
import type { ParamsOf } from '#contracts/index'
import type { FeedKey, WorkRecord } from '@/records/work'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'

/** An item, or what has changed of it. */
type Item = FeedKey & Partial<WorkRecord>

/** What tells an item from all others: items of two types can have the same id. */
export const itemKey = ({ id, type }: FeedKey): string => `${type} ${id}`

interface Listener {
  changed?(record: Item): unknown
  deleted?(record: Item): unknown
  published?(): unknown
}

const listeners = new Set<Listener>()

/** For as long as the calling screen lives, shown or not. */
export function useFeedChanges(listener: Listener): void {
  listeners.add(listener)
  onScopeDispose(() => listeners.delete(listener))
}

export function tellFeeds(what: 'changed' | 'deleted', record: Item): void {
  for (const listener of listeners) listener[what]?.(record)
}

/** Stores a dynamic, which then heads the feed of the home tab; resolves with its id. */
export async function publishDynamic(dynamic: Omit<ParamsOf<'/homepage/addWork'>, 'orgTeacherId'>) {
  const { orgTeacherId } = getLogin
  const { id } = await change('/homepage/addWork', { orgTeacherId, ...dynamic })
  for (const listener of listeners) listener.published?.()
  return id
}

/** The number of new likes and comments on the teacher's own items. */
export const unread = runState(() => ({ remarkNum: 0 }))
