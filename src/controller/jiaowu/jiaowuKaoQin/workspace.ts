import { computed, onMounted, ref, watch } from 'vue'
import type { Topic } from '#contracts/contract'
import { whileLoadingScreen } from '@/app/busy'
import { currentScreen, go, useGoBack, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { WorkspaceClasshour } from '@/records/attendance'
import type { ClasshourStudent, Phase } from '@/records/classhour'
import type { Id } from '@/records/id'
import { seachPosCourse, tellHourGone } from '@/service/classes/classHours'
import { tellLoadError } from '@/service/remote/errors'
import { Refusal, req } from '@/service/remote/requests'
import { getAfterData, getFrontData } from '@/service/teaching/lessonRecords'
import { isSame } from '@/service/text/listHelpers'
import { getMidData } from './attendance'

export const tabs = { front: '课前准备', mid: '课中考勤', after: '课后小结' } as const
export type Tab = keyof typeof tabs

const phaseNames = { front: '课前', mid: '课中', after: '课后' } as const
const phases = { front: 1, mid: 2, after: 3 } as const

const loaders = {
  front: (hour: WorkspaceClasshour) => getFrontData(hour, '教务'),
  mid: getMidData,
  after: getAfterData,
}

/** In place of a class: one class hour alone is shown, and only its attendance. */
const withoutClass = '管理无班级id'

/** What the list of class hours depends on. */
const shows: Topic[] = ['classes', 'classHours']

/** The class hours of a class, the current one of them, and the tab on which it is worked on. */
export function useWorkspace() {
  const { inputs, finish } = useScreen('jiaowuKaoQin')
  const { id: classId, classhourid: classhourId, kaoqingtime = { time: '' } } = inputs
  const pageType = classId === withoutClass ? 'guanliKaoQin' : 'jiaowuKaoQin'

  const tab = ref<Tab>('mid')
  const curItem = ref<WorkspaceClasshour>()
  /** The class hour that was opened or picked; each tab looks for it. */
  let chosen: WorkspaceClasshour | undefined

  const {
    value: list,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const reply = await req('/jiaowu/getClasshourList', { classId })
      // The current class hour stays the same one, with what is shown of it, and on the tab on which it is open.
      const current = curItem.value
      const classhourList = reply.classhourList.map((hour) =>
        current && isSame(hour.classhourId, current.classhourId)
          ? Object.assign(current, hour, { type: [...hour.type, phases[tab.value]] })
          : hour,
      )
      return { ...reply, classhourList, classId }
    },
    { isLater: true, shows },
  )

  /** What the screens that are opened from here need to know of the class. */
  const course = computed(() => (pageType === 'guanliKaoQin' ? kaoqingtime : list.value!))

  const inPhase = (phase: Phase) =>
    computed(() => {
      const { classhourList = [] } = list.value ?? {}
      const end = classhourList.findIndex((hour) => !hour.classhourId)
      return classhourList.slice(0, end < 0 ? undefined : end).filter(({ type }) => type.includes(phase))
    })
  const [frontTabList, midTabList, afterTabList] = [inPhase(1), inPhase(2), inPhase(3)]
  const strip = computed(() => ({ front: frontTabList, mid: midTabList, after: afterTabList })[tab.value].value)
  const position = computed(() => strip.value.findIndex((hour) => hour.classhourId === curItem.value?.classhourId))

  /** The class hour whose data for the shown tab did not come. */
  const failedItem = ref<WorkspaceClasshour>()

  /** Loads the shown tab's data anew. What is shown stays until then, but no longer if that fails. */
  async function reload(hour: WorkspaceClasshour) {
    const field = tab.value
    failedItem.value = undefined
    try {
      await whileLoadingScreen<unknown>(loaders[field](hour))
    } catch (error) {
      hour[field] = undefined
      failedItem.value = hour
      // The class hour itself may be gone.
      if (error instanceof Refusal && list.value) await load()
      if (hour === curItem.value) tellLoadError(error)
    }
  }

  /** Loads what the shown tab needs of the current class hour, unless it is there. */
  async function getChildData() {
    const hour = curItem.value
    if (hour && !hour[tab.value]) await reload(hour)
  }

  /** Chooses the current class hour on the shown tab: the chosen one, else the nearest to now. */
  function location() {
    const lists = [frontTabList.value, midTabList.value, afterTabList.value] as const
    const found = seachPosCourse(...lists, phaseNames[tab.value], chosen)
    curItem.value = strip.value[found]
  }

  /** Keeps the class hour current, wherever it stands in the class; without it there is nothing to work on. */
  async function choose(id: Id) {
    chosen = list.value!.classhourList.find((hour) => isSame(hour.classhourId, id))
    curItem.value = chosen
    if (chosen) return location()
    await tellHourGone()
    await finish('my.TU12')
  }

  async function build() {
    if (pageType === 'guanliKaoQin') {
      const [classDate, , timeDuration = ''] = kaoqingtime.time.split(' ')
      curItem.value = { classhourId, className: kaoqingtime.className ?? '', classDate, timeDuration, type: [2] }
    } else {
      await load()
      if (!list.value) return
      await choose(classhourId)
    }
    await renew()
  }

  /** Other screens and other teachers work on the class hours too. */
  async function renew() {
    const shown = curItem.value
    for (const hour of list.value?.classhourList ?? []) {
      for (const field of ['front', 'mid', 'after'] as const) {
        if (hour !== shown || field !== tab.value) hour[field] = undefined
      }
    }
    if (shown) await reload(shown)
  }
  const { markFresh } = useReload(renew, { shows: ['attendance'], onEveryEntry: true })

  const screen = currentScreen.value
  /** To be called after a mark that the list shows by itself, so that it doesn't hold up the next one. */
  function showsMark() {
    if (currentScreen.value === screen) markFresh()
  }

  watch(list, async (_, before) => {
    if (before && curItem.value && position.value < 0) await choose(curItem.value.classhourId)
  })

  async function changeTab(next: Tab) {
    if (next === tab.value) return
    tab.value = next
    location()
    await getChildData()
  }

  function changClassHour(hour: WorkspaceClasshour) {
    chosen = hour
    curItem.value = hour
    return getChildData()
  }

  onMounted(build)
  if (pageType === 'jiaowuKaoQin') useGoBack(() => go('my.TU12'))

  const goStuInfo = ({ enrollId }: Pick<ClasshourStudent, 'enrollId'>) => go('TU42stustatus', { enrollId, tabindex: 3 })

  return {
    pageType,
    time: kaoqingtime.time,
    course,
    list,
    hasFailed,
    build,
    tab,
    changeTab,
    strip,
    position,
    curItem,
    changClassHour,
    failedItem,
    getChildData,
    showsMark,
    goStuInfo,
  }
}

export type Workspace = ReturnType<typeof useWorkspace>
