/*
 * Loads the videos and the waiting tasks separately and shows one of them at a time. chosen holds
 * what the teacher wants, tab what can be shown, and shown hands over the matching load with its
 * value and failure state.
 */
import { computed, reactive, ref } from 'vue'
import { go, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { playVideo as openPlayer } from '@/component/media/viewers'
import { describeDevice } from '@/plugins/device'
import type { CurrentTask } from '@/records/followTask'
import type { ManualVideo } from '@/records/help'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

export const tabs = ['新手手册', '当前任务'] as const

/** The instruction videos, and the institution's follow-up tasks that are waiting. */
export function guideManualCtrl() {
  const { prefersTasks } = useScreen('guideManual').inputs
  // reactive unwraps the refs, so that value and hasFailed are read directly and whichever of the
  // two loads is shown can be used in the same way.
  const manual = reactive(useLoaded(() => req('/admin/getNewManual', {}), { onEveryEntry: true }))
  const tasks = reactive(
    useLoaded(async () => (await req('/revisitTask/getCurrenTask', { orgId: getLogin.orgId })).tasks ?? [], {
      onEveryEntry: true,
    }),
  )

  const chosen = ref<(typeof tabs)[number]>(prefersTasks ? '当前任务' : '新手手册')
  /** None is open until it is known whether there are tasks. */
  const tab = computed(() => {
    if (tasks.value?.length) return chosen.value
    return tasks.value || tasks.hasFailed ? '新手手册' : undefined
  })

  // Taken as true until the device has answered, so a tap before that opens the player.
  const canPlay = ref(true)
  describeDevice().then(({ platform, version }) => {
    // Only the major version counts: "10.3" gives 10 and plays, "9.3" gives 9 and doesn't. An
    // unreadable version on iOS gives NaN and doesn't play either.
    canPlay.value = platform !== 'ios' || Number.parseInt(String(version), 10) > 9
  })

  return {
    manual,
    tasks,
    shown: computed(() => (tab.value === '当前任务' ? tasks : manual)),
    tab,
    canPlay,
    changeTab(next: typeof chosen.value) {
      chosen.value = next
    },
    goTasks: ({ type }: CurrentTask) => go('orgTaskList', { type }),
    playVideo: ({ url }: ManualVideo) =>
      canPlay.value ? openPlayer({ mediaUrl: url, url: manual.value?.topImg }) : showAlert('iOS仅支持10.0以上版本'),
  }
}
