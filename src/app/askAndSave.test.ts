/*
 * Runs one scenario for each entry of `editors`: open the screen that holds a row, tap that row,
 * and save in the editor it leads to. The first save is refused, so the editor must stay with the
 * same text. The second one is let through and must lead back to the opener. The entries supply
 * only the way in, the request to refuse and the taps that make a change.
 */
import { expect, test } from 'vitest'
import type { StateName } from '@/app/screens'
import { openApp } from '../../test/app/openApp'
import { aStudent } from '../../test/schools/builders'

type App = Awaited<ReturnType<typeof openApp<'blank'>>>

const teacherOf = ({ service }: App) => service.store.orgTeachers.find(({ name }) => name === '陈一鸣')!

type Editor = [row: string, editor: StateName, path: string, open: (app: App) => Promise<unknown>, change?: string[]]

/**
 * Where a value is entered on a screen of its own: how to get there, and the request that stores it; for one that is
 * stored only when it has changed, the taps that change it.
 */
const editors: Editor[] = [
  ['机构环境', 'photo', '/orgmedia/updateorgmedia', (app) => app.go('OrganizationEdit', {})],
  [
    '家庭住址',
    'GU23AddressEdit',
    '/orgteacher/updateorgteacherinfo',
    (app) => {
      const { id: orgteacherId, teacherId } = teacherOf(app)
      return app.go('TU123ChangeTeaInfo', { orgteacherId, teacherId })
    },
  ],
  ['家庭住址', 'GU23AddressEdit', '/teacher/updateteacherinfo', (app) => app.go('perinfoedit')],
  [
    '家庭住址',
    'GU23AddressEdit',
    '/enroll/updatestudentinfoforchange',
    (app) => {
      const { id: enrollId, orgId, stuId } = aStudent(app.service.store, '林小满')
      // Student and institution now point at one address record, so this entry edits an address
      // that another owner uses too.
      app.service.store.students.get(stuId)!.addressId = app.service.store.orgs.get(orgId)!.addressId
      return app.go('TU421stuinfochange', { enrollId })
    },
  ],
  [
    '上课时间',
    'timetable',
    '/jiaowu/classUpdateLink',
    (app) =>
      app.go('updateClass', {
        classId: app.service.store.classes.find(({ name }) => name === '周六创意美术 1 班')!.id,
      }),
    ['星 期', '周五', '确定'],
  ],
]

test.each(editors)(
  '%s: its editor %s keeps the input until %s has stored it',
  async (row, editor, path, open, change = []) => {
    const app = await openApp('blank', { as: 'headmaster' })
    await open(app)
    const opener = app.screen()
    await app.tap(row)
    expect(app.screen()).toBe(editor)
    for (const step of change) await app.tap(step)
    // Taken before the refusal, and compared once the message is closed: a lost field or a message
    // left standing would both show as a difference.
    const entered = app.text()
    // Has to be set before the tap on "保存". It holds for one request, which lets the second save
    // succeed.
    app.service.refuseNext(path, '服务繁忙')
    await app.tap('保存')
    expect([app.screen(), app.text().includes('服务繁忙')]).toEqual([editor, true])
    await app.tap('确定')
    expect(app.text()).toBe(entered)
    await app.tap('保存')
    expect(app.screen()).toBe(opener)
    // Less than 2, not exactly 1, because an entry such as the timetable need not create an
    // address. Where one is created, the retry must not create it again.
    expect(app.sent('/address/createdetail').length, 'a second address').toBeLessThan(2)
  },
)
