import type { Ref } from 'vue'
import { back, controlsOf, useOpenScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Reloading } from '@/component/loading/useReload'
import type { Id } from '@/records/id'
import type { DetailState, MessageDetail } from '@/records/message'
import { req } from '@/service/remote/requests'

export interface ShownMessage<State extends DetailState = DetailState> {
  id: Id
  notification: Ref<MessageDetail<State> | undefined>
  hasFailed: Ref<boolean>
  load(): Promise<void>
  /** To the message centre where the message wasn't opened from its list. */
  back(): unknown
}

/** The message that a detail screen shows. The service answers with the fields of the type that the state is for. */
export function useMessage<State extends DetailState>(state: State, reloading?: Reloading): ShownMessage<State> {
  const { inputs, finish } = controlsOf<DetailState>(useOpenScreen())
  const { id, noticesRemindsType } = inputs
  const path = state === 'FM211KaqQin' ? '/notification/getNewsListDetails' : '/notification/getNewsDetails'
  const { value, hasFailed, load } = useLoaded(async () => (await req(path, { id })) as MessageDetail<State>, reloading)
  return { id, notification: value, hasFailed, load, back: () => (noticesRemindsType ? finish('newsMain') : back()) }
}
