/*
 * Checks how the reply for a week becomes pictures of a timetable. The first tests call
 * createTimeTable directly with a hand-made week; the last runs the app from the search to
 * saveImage. Drawing, conversion and album are replaced, so the text of a page travels through in
 * place of the picture and can be compared.
 */
import { expect, test, vi } from 'vitest'
import type { ScheduledClasshour } from '@/records/classhour'
import { saveImage } from '@/service/media/album'
import { openApp } from '../../../../test/app/openApp'
import { aLesson } from '../../../../test/schools/lesson'
import { createTimeTable } from './timetable'

// Nothing is painted here: a picture is the text of its page.
vi.mock('@/service/media/drawing', () => ({ drawElement: async (page: HTMLElement) => new Blob([page.textContent]) }))
vi.mock('@/plugins/pictures', () => ({ toDataUrl: (picture: Blob) => picture.text() }))
vi.mock('@/service/media/album', () => ({ saveImage: vi.fn(async () => true) }))

/**
 * roomId is a text while the rooms below have numbers as ids; createTimeTable has to match the two
 * forms.
 */
const hour = (className: string, start: string, end: string) =>
  ({
    className,
    roomId: '1',
    startTime: Date.parse(start),
    endTime: Date.parse(end),
    teacherName: '王老师',
    ageMin: 4,
    ageMax: 6,
    stuNames: [...'甲乙丙丁戊'],
  }) as ScheduledClasshour

const week = {
  rooms: ['画室', '', '琴房'].map((name, index) => ({ id: index + 1, name, personLimit: 10 })),
  duration: { startTime: Date.parse('2019/03/04 08:00'), endTime: Date.parse('2019/03/10') },
  events: [
    hour('晚班', '2019/03/05 22:00', '2019/03/06 00:00'),
    hour('早班', '2019/03/05 07:00', '2019/03/05 08:00'),
    hour('夜班', '2019/03/05 23:00', '2019/03/06 00:30'),
  ],
}

test('one picture holds every named room, and each day its class hours in the order of time', () => {
  const pictures = createTimeTable('星河', week, {
    tableCreateAge: true,
    tableCreateTeach: true,
    tableCreateStu: false,
  })
  expect(pictures).toMatchObject([{ title: '星河课表(3/4-3/10)', room: [{ name: '画室' }, { name: '琴房' }] }])
  const tuesday = [{ time: '07:00-08:00', name: '早班', details: '王老师  4-6岁', stuNames: [] }, { name: '晚班' }]
  expect(pictures[0].room[0].classHours).toMatchObject([[], tuesday, [], [], [], [], []])
})

test('with the students each room has a picture, and their names stand in pairs', () => {
  const pictures = createTimeTable('星河', week, {
    tableCreateAge: false,
    tableCreateTeach: false,
    tableCreateStu: true,
  })
  expect(pictures).toMatchObject([{ room: [{ name: '画室' }] }, { room: [{ name: '琴房' }] }])
  // Five names make three entries; the fifth has no partner, which leaves the space after it.
  expect(pictures[0].room[0].classHours[1][0]).toMatchObject({ details: '', stuNames: ['甲 乙', '丙 丁', '戊 '] })
})

test('the pictures show what the search has left, with the names that are asked for then', async () => {
  const app = await openApp('my.TU12', { as: 'headmaster' })
  const { store } = app.service
  aLesson(store).hour.roomId = [...store.rooms][1].id
  await app.tap('试试看')
  await app.type('搜索（课程、班级、老师、学员）', '国画一班')
  for (const text of ['生成课表', '学员姓名', '生成课表']) await app.tap(text)
  // With students there is one picture for each room, so a single call shows that the search left
  // one named room.
  expect(vi.mocked(saveImage).mock.calls).toEqual([
    [expect.stringMatching(/课表\(12\/14-12\/20\).*书法教室.*国画一班.*安安 贝贝/s)],
  ])
  expect(app.text()).not.toContain('请选择课表的内容')

  await app.type('搜索（课程、班级、老师、学员）', '没有这个班')
  for (const text of ['生成课表', '生成课表']) await app.tap(text)
  expect(app.text()).toContain('暂无可生成课表的上课场地')
})
