import { computed, reactive, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { checkAlert2, shortToast, showAlert } from '@/app/prompts'
import { endAt, startAt } from '@/component/fields/dateRange'
import { useToday } from '@/component/frame/useToday'
import { useTicks } from '@/component/lists/useTicks'
import { useReload } from '@/component/loading/useReload'
import { chooseDay } from '@/component/sheets/chooseDay'
import type { BatchClass } from '@/records/adjustment'
import type { Id } from '@/records/id'
import { changeClassHours } from '@/service/classes/classHourChanges'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { dayLength } from '@/service/values/days'

export interface Row extends BatchClass {
  isFold: boolean
}

/** The classes at the top are open until they show so many class hours. */
const openHours = 30

/** In milliseconds, of the month that lies so many after the day's. */
function monthLength(day: string, shift: number): number {
  const [year, month] = day.split('/').map(Number)
  return new Date(year, month + shift, 0).getDate() * dayLength
}

/** The window after one of its ends was picked: it spans a month at most. */
export const windowFrom = (start: string, end: string) => startAt(start, end, monthLength(start, 0))
export const windowUntil = (start: string, end: string) => endAt(start, end, monthLength(end, -1))

export function rowsOf(classList: readonly BatchClass[]): Row[] {
  let hoursBefore = 0
  return classList.map((row) => {
    const isFold = hoursBefore >= openHours
    hoursBefore += row.classHourList.length
    return { ...row, isFold }
  })
}

/** Deletes, postpones or moves the class hours that many classes have within some days. */
export function ACHClassHoursCtrl() {
  const { inputs, finish } = useScreen('ACHClassHours')
  const { type } = inputs
  const { orgId } = getLogin
  const curIndex = ref(0)

  const today = useToday()
  const days = reactive({ startDate: today.value, endDate: today.value })
  const setDays = ([startDate, endDate]: [string, string]) => Object.assign(days, { startDate, endDate })
  const setStart = (day: string) => setDays(windowFrom(day, days.endDate))
  const period = () => ({ startDate: new Date(days.startDate), endDate: new Date(days.endDate) })
  watch(today, (day, former) => curIndex.value === 0 && days.startDate === former && setStart(day))

  const classList = ref<Row[]>([])
  const changeable = computed(() => classList.value.filter(({ error }) => !error))
  const ticks = useTicks(() => changeable.value, 'classId')
  const classIds = computed(() => ticks.rows.map(({ classId }) => classId))
  /** Every class that can take the change is chosen, but for those that weren't when the second step went out of date. */
  let leftOut: Id[] = []
  const ask = () => req('/adjustClassHour/getClassHours', { orgId, ...period(), type })
  async function next() {
    const reply = await ask()
    if (!reply.classList.length) return showAlert('当前日期范围内没有任何课时，请重新设置日期范围')
    classList.value = rowsOf(reply.classList)
    ticks.clear()
    for (const row of changeable.value) ticks.set([row], !leftOut.some((id) => isSame(id, row.classId)))
    leftOut = []
    curIndex.value = 1
  }

  // The class hours that were shown may be gone: without new ones, the first step remains.
  useReload(() => {
    if (curIndex.value === 0) return
    curIndex.value = 0
    leftOut = classList.value.filter((row) => !ticks.has(row)).map(({ classId }) => classId)
    return next()
  })

  /** Every class hour of the classes goes that lies in the days by now, also one that was moved there meanwhile. */
  async function checkHours() {
    const { classList: stored } = await ask()
    const hoursOf = (rows: BatchClass[]) =>
      classIds.value.map((id) => rows.find(({ classId }) => isSame(classId, id))?.classHourList)
    refuseIfChanged(hoursOf(ticks.rows), hoursOf(stored), '选中的课时')
  }

  /** The last tap names what it acts on: every class was ticked beforehand. */
  function chosenClasses(shown: number): string {
    const names = ticks.rows.map(({ className }) => className)
    return names.slice(0, shown).join('、') + (names.length > shown ? `等${names.length}个班级` : '')
  }

  /** After a clash another day is asked for. */
  async function move(shown = today.value): Promise<boolean> {
    const day = await chooseDay(`${chosenClasses(1)} ${days.startDate.slice(5)}的课时调整到`, shown)
    if (!day) return false
    if (day === days.startDate) {
      await showAlert('调整后日期不能与调整前日期相同，请重新选择')
      return move(day)
    }
    const wanted = { classIds: classIds.value, date: new Date(day), startDate: period().startDate }
    const path = '/adjustClassHour/adjustmentClassHours'
    return (await changeClassHours(path, wanted, checkHours)) === 'changed' || move(day)
  }

  async function takeOut(): Promise<boolean> {
    const { startDate, endDate } = days
    const chosen = `${startDate === endDate ? startDate : `${startDate}-${endDate}`}\n${chosenClasses(3)}`
    if (!(await checkAlert2(`${chosen}\n课时在调整后不可还原，确认${type}选中的课时吗？`))) return false
    await checkHours()
    const wanted = { classIds: classIds.value, ...period() }
    if (type === '删除') await change('/adjustClassHour/delClassHours', wanted)
    else await change('/adjustClassHour/postponeClassHours', { ...wanted, orgId })
    return true
  }

  async function submit() {
    if (!classIds.value.length) return showAlert('请选择需要调整的课时')
    if (!(await (type === '调整' ? move() : takeOut()))) return
    shortToast('批量调整课时成功')
    await finish()
  }

  return {
    type,
    curIndex,
    days,
    setStart,
    setEnd: (day: string) => setDays(windowUntil(days.startDate, day)),
    next,
    classList,
    ticks,
    noteOf: (state: string) => (type !== '删除' && state === '有调动/预约学员' ? '有调动学员' : state),
    submit,
  }
}
