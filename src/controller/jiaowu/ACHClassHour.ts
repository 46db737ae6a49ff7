import { computed, nextTick, onActivated, reactive, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { AdjustableClassHour } from '@/records/adjustment'
import { changeClassHours, refuseIfAdjusted } from '@/service/classes/classHourChanges'
import { farAway, nearestToNow } from '@/service/classes/classHours'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

export interface Row extends AdjustableClassHour {
  /** It can't be postponed: attendance was taken of it or of a later one. */
  isLaterWithKaoQin: boolean
}

function timesOf({ content }: Row) {
  const [date, , timeDuration = ''] = content.split(' ')
  const [startTime, endTime = ''] = timeDuration.split('-')
  return { date, startTime, endTime }
}

/** It counts as a lesson of its class. */
const isLive = ({ type }: Row) => type === '正常' || type === '已考勤'

/** What stands against a change of a class hour, or why it is out of the schedule. */
export const noteOf = ({ type, state }: AdjustableClassHour) => (type === '正常' ? state : type)

export const isActionable = ({ type, state }: Row) => type === '正常' && (!state || state === '有预约')

/**
 * Lists the class hours of one class; each can be postponed, deleted or moved, and new ones be added. `scrollTo` takes
 * one of them to the top.
 */
export function ACHClassHourCtrl(scrollTo: (position: number) => void) {
  const { inputs, finish } = useScreen('ACHClassHour')
  const { pageType = '调整课时', ...classItem } = inputs

  /** The class hour that the action popup serves. */
  const item = ref<Row>()
  /** The time popup moves that class hour, or adds one where none is chosen. */
  const isTiming = ref(false)
  const timeTableData = reactive({ date: '', startTime: '', endTime: '' })

  const isActing = computed({
    get: () => item.value !== undefined,
    set: () => {
      item.value = undefined
    },
  })

  function closePopups() {
    isTiming.value = false
    isActing.value = false
  }

  const ask = async () => (await req('/adjustClassHour/getClassHour', { classId: classItem.classId })).classHourList

  const {
    value: classHourList,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const rows = await ask()
      const lastTaught = rows.findLastIndex(({ type }) => type === '已考勤')
      return rows.map((row, index): Row => ({ ...row, isLaterWithKaoQin: index <= lastTaught }))
    },
    { isLater: true, shows: ['classHours'] },
  )

  /** Begins the list at the class hour nearest to now. */
  async function findLately() {
    await nextTick()
    if (classHourList.value)
      scrollTo(
        nearestToNow(
          classHourList.value.map(({ content }) => content),
          farAway,
        ),
      )
  }

  async function enter() {
    closePopups()
    await load()
    await findLately()
  }
  onActivated(enter)

  const findItem = <Hour extends AdjustableClassHour>(rows: Hour[] = []) =>
    rows.find(({ classHourId }) => isSame(classHourId, item.value?.classHourId))

  // The class hour that the popups serve may no longer be what it was.
  watch(classHourList, (rows) => {
    const row = findItem(rows)
    if (row && isActionable(row)) item.value = row
    else if (item.value) closePopups()
  })

  /** A colleague may have moved the class hour since, or booked a trial in it. */
  async function checkItem() {
    const textOf = (hour: AdjustableClassHour) => `${hour.content} ${noteOf(hour)}`.trim()
    const stored = findItem(await ask())
    refuseIfAdjusted(textOf(item.value!), stored && textOf(stored))
  }

  async function succeed() {
    shortToast('调整课时成功')
    closePopups()
    await load()
  }

  async function takeOut(path: `/adjustClassHour/${'postpone' | 'del'}ClassHour`) {
    const { classHourId } = item.value!
    await checkItem()
    await change(path, { classId: classItem.classId, classHourId })
    await succeed()
  }

  const postpone = () => takeOut('/adjustClassHour/postponeClassHour')

  function remove() {
    if (classHourList.value!.filter(isLive).length > 1) return takeOut('/adjustClassHour/delClassHour')
    return showAlert('删除失败，班级需要至少保留一个课时，请重新调整。')
  }

  function openTimes(times: typeof timeTableData) {
    Object.assign(timeTableData, times)
    isTiming.value = true
  }

  function add() {
    // Without any class hour the service knows how the class is scheduled.
    const isWeekly = (classHourList.value?.[0]?.classModel ?? '按周排课') === '按周排课'
    if (!isWeekly) return showAlert('新增课时请在pc端操作')
    openTimes({ date: '', startTime: '', endTime: '' })
  }

  const hasTimes = computed(() => item.value?.classModel !== '按日期排课')

  /** What keeps the times from being sent. */
  function fault(): string | undefined {
    const { date, startTime, endTime } = timeTableData
    if (startTime && endTime && startTime >= endTime) return '开始时间不得晚于结束时间'
    if (!date) return '请选择日期'
    if (hasTimes.value && !startTime) return '请选择开始时间'
    if (hasTimes.value && !endTime) return '请选择结束时间'
    const before = item.value && timesOf(item.value)
    if (before?.date === date && before.startTime === startTime && before.endTime === endTime) {
      return '请设置需要调整的时间'
    }
  }

  async function submit() {
    const problem = fault()
    if (problem) return showAlert(problem)
    const { date, startTime, endTime } = timeTableData
    const wanted = { classId: classItem.classId, date: new Date(date), startTime, endTime }
    const moved = hasTimes.value ? wanted : { ...wanted, startTime: null, endTime: null }
    const classHourId = item.value?.classHourId
    const answer = await (classHourId
      ? changeClassHours('/adjustClassHour/adjustmentClassHour', { ...moved, classHourId }, checkItem)
      : changeClassHours('/adjustClassHour/addClassHour', wanted))
    if (answer === 'changed') await succeed()
  }

  return {
    pageType,
    classItem,
    switchClass: () => finish('ACHSelClass', { classItem }),
    classHourList,
    hasFailed,
    enter,
    item,
    isActing,
    postpone,
    remove,
    move: () => openTimes(timesOf(item.value!)),
    add,
    isTiming,
    timeTableData,
    hasTimes,
    submit,
  }
}
