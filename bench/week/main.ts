/*
 * Times the drawing of a week of 1,000 class hours in 30 rooms, without the rest of the app. A
 * heading stands first; after 300 ms the clock starts, `handleOverlapClasshours` runs, and
 * `isAnswered` swaps the schedule in.
 */
import { createApp, h, ref } from 'vue'
import type { ScheduledClasshour } from '@/records/classhour'
import Schedule from '@/schedule/Schedule.vue'
import { handleOverlapClasshours } from '@/service/classes/classHours'
import '@/theme.css'

const hour = 3_600_000
/**
 * Months count from 0, so this is 7 September 2026, a Monday, at local midnight.
 */
const monday = new Date(2026, 8, 7).getTime()
const rooms = Array.from({ length: 30 }, (_, id) => ({ id, name: `${id + 1}号教室`, personLimit: 20 }))
const events = Array.from({ length: 1000 }, (_, index): ScheduledClasshour => {
  // 7 days times 30 rooms fill one of five time slots with 210 class hours, so no two share room,
  // day and time. Index 215 falls on Saturday in slot 1, at 8 + 2.5 = 10:30, in the first room.
  const startTime = monday + (index % 7) * 24 * hour + (8 + 2.5 * (Math.trunc(index / 210) % 5)) * hour
  return {
    classhourId: index,
    classId: index,
    className: `创意美术 ${index} 班`,
    roomId: Math.trunc(index / 7) % 30,
    startTime,
    endTime: startTime + 1.5 * hour,
    status: index % 7 < 3 ? '已完成' : '未完成',
    isOpen: true,
    lastClassHour: false,
    isSelf: false,
    teacherName: '陈老师',
    ageMin: 4,
    ageMax: 6,
    totalStuCount: 12,
    stuNames: [],
  }
})

const isAnswered = ref(false)
const week = {
  xaxis: rooms,
  duration: { startTime: monday, endTime: monday + 6 * 24 * hour },
  events,
  eventStyle: () => ({ background: 'var(--undone)' }),
}
// On a phone the week is never the first thing that is drawn.
createApp({ render: () => (isAnswered.value ? h(Schedule, week) : h('h1', '大课表')) }).mount('#app')

// The page stands, and the service has answered.
setTimeout(() => {
  const start = performance.now()
  handleOverlapClasshours(rooms, events)
  isAnswered.value = true
  // The frame callback runs before the browser paints; the timeout inside it lets that frame
  // finish, so its layout and painting count too.
  requestAnimationFrame(() => setTimeout(() => Object.assign(window, { drawnAfter: performance.now() - start })))
}, 300)
