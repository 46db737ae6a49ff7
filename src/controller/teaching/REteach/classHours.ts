import { computed, ref, watch } from 'vue'
import { whileBusy, whileLoadingScreen } from '@/app/busy'
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { Phase } from '@/records/classhour'
import type { InClassRecord, Lesson, TeachingClasshour } from '@/records/teaching'
import { seachPosCourse, tellHourGone } from '@/service/classes/classHours'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { Refusal, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { getAfterData, getFrontData, type Loading, loadInto } from '@/service/teaching/lessonRecords'
import { isSame } from '@/service/text/listHelpers'

/** A class hour of the strip, with the record of each phase once it is loaded. */
export interface OwnClasshour extends TeachingClasshour, Lesson {
  mid?: InClassRecord
}

export function getMidClassInfo(hour: OwnClasshour, loading?: Loading) {
  const params = { classhourId: hour.classhourId, teacherId: getLogin.orgTeacherId }
  const question = req('/classhourstudent/getClassMidInfo', params, loading).then(({ classInfo }) => classInfo)
  return loadInto(hour, 'mid', question)
}

const phases = {
  1: {
    name: '课前',
    field: 'front',
    load: (hour: OwnClasshour, loading: Loading) =>
      Promise.all([getFrontData(hour, '教学', loading), getMidClassInfo(hour, loading)]),
  },
  2: { name: '课中', field: 'mid', load: getMidClassInfo },
  3: { name: '课后', field: 'after', load: getAfterData },
} as const

/** The teacher's class hours, the phase that is shown, and the class hour that is current in it. */
export function useOwnClasshours() {
  const grant = getRole(['jiaoxue_tag'])
  const tabs = ref<Phase>(2)
  const current = ref<OwnClasshour>()
  /** The class hour that the teacher chose, here or on the way here; the other phases look for it. */
  let chosenId = useScreen('my.REteach').arrived().classhourId

  let requestedAt = new Date()
  const { value: reply, hasFailed: hasStripFailed, load } = useLoaded(requestStrip, { isLater: !grant })

  async function requestStrip() {
    const params = { teacherId: getLogin.orgTeacherId, orgId: getLogin.orgId }
    requestedAt = new Date()
    const sent = await req('/classhour/getJiaoxueScrollList', params, { quiet: current.value !== undefined })
    // The current class hour stays the same one, with what is shown of it, and in the phase in which it is open.
    const rows = sent.appointDateTeacherClasshourList.map((row): OwnClasshour => {
      const kept = current.value
      if (!kept || !isSame(row.classhourId, kept.classhourId)) return row
      return Object.assign(kept, row, { types: [...row.types, tabs.value] })
    })
    return { rows, hasHeadquartersLesson: sent.hasHeadquartersLesson }
  }

  const inPhase = (phase: Phase) => reply.value?.rows.filter(({ types }) => types.includes(phase)) ?? []
  const scrollList = computed(() => inPhase(tabs.value))
  const index = computed(() => (current.value ? scrollList.value.indexOf(current.value) : -1))

  /** The class hour whose page did not come. */
  const failedItem = ref<OwnClasshour>()

  /** What was loaded before is shown at once, and renewed in the background. */
  async function loadPage() {
    const hour = current.value
    if (!hour) return
    const phase = phases[tabs.value]
    failedItem.value = undefined
    try {
      await whileLoadingScreen<unknown>(phase.load(hour, { quiet: hour[phase.field] !== undefined }))
    } catch (error) {
      failedItem.value = hour
      // The class hour itself may be gone.
      if (error instanceof Refusal) await load()
      if (hour === current.value) tellLoadError(error)
    }
  }

  function showPhase(phase: Phase) {
    tabs.value = phase
    const list = scrollList.value
    const lastitemlist = reply.value?.rows.find(({ classhourId }) => isSame(classhourId, chosenId))
    const found = seachPosCourse(inPhase(1), inPhase(2), inPhase(3), phases[phase].name, lastitemlist)
    // Where all are weeks away: the next one, else the last.
    current.value = list[found] ?? list.find(({ classDate }) => new Date(classDate) > new Date()) ?? list.at(-1)
    return loadPage()
  }

  /** The tab may have been open since before a lesson began or ended, which moves it to other phases. */
  async function changePhase(phase: Phase) {
    const moments = reply.value?.rows.flatMap(({ classDate, timeDuration }) =>
      timeDuration.split('-').map((time) => new Date(`${classDate} ${time}`)),
    )
    if (moments?.some((moment) => requestedAt < moment && moment <= new Date())) await whileBusy(load())
    await showPhase(phase)
  }

  function pick(hour: OwnClasshour) {
    current.value = hour
    chosenId = hour.classhourId
    return loadPage()
  }

  watch(reply, (_, before) => {
    const sought = before ? current.value?.classhourId : chosenId
    if (sought && !reply.value!.rows.some(({ classhourId }) => isSame(classhourId, sought))) {
      current.value = chosenId = undefined
      return tellHourGone()
    }
    if (!before && !scrollList.value.some(({ classhourId }) => isSame(classhourId, chosenId))) chosenId = undefined
    if (index.value < 0) return showPhase(tabs.value)
  })

  /** What was shown or chosen on another day no longer counts, and after a holiday isn't listed. */
  function startDay() {
    current.value = chosenId = undefined
    return load()
  }

  useReload(() => Promise.all([grant && tabs.value !== 3 && load(), loadPage()]), { onEveryEntry: true })

  const hasPageFailed = computed(() => current.value !== undefined && current.value === failedItem.value)
  const retry = () => Promise.all([load(), loadPage()])

  return {
    grant,
    reply,
    hasFailed: computed(() => hasStripFailed.value || hasPageFailed.value),
    retry,
    load,
    tabs,
    scrollList,
    current,
    index,
    loadPage,
    changePhase,
    pick,
    startDay,
  }
}
