import { ask } from '@/app/history'
import type { FeedKey } from '@/records/work'
import { req } from '@/service/remote/requests'

/** Shows an item of the feed with its likes and comments; resolves when the user is back. */
export async function openWork({ id, type }: Pick<FeedKey, 'id'> & Partial<FeedKey>): Promise<void> {
  const { workRecord } = await req('/homepage/getWork', { id, type })
  await ask('workInfo', { workInfo: workRecord })
}
