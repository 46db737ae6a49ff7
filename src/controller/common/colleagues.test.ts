/*
 * Checks that saving one field does not undo what somebody else changed in the same record while
 * it was open. Each entry of `records` describes one screen: how to open it, the colleague's
 * change, the user's input, and what that input must alter. A single parameterised test runs them
 * all, directly changing the store after the screen has opened. Two further tests cover lists that
 * both sides add to, and a record that disappears during the edit.
 */
import { expect, test } from 'vitest'
import { type Account, openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

type App = Awaited<ReturnType<typeof openApp<'blank'>>>

/** A form or a field, with which the whole record is sent. */
interface Case {
  as?: Account
  /** Opens the record, and says where the service keeps it. */
  open: (app: App) => Promise<() => object>
  /** What a colleague changes while it is open. */
  theirs: object
  /** Opens the editor of the field. */
  row?: string
  /**
   * Spread into `app.type`: the label that finds the field, then the text to enter.
   */
  typed: [label: string, text: string]
  save?: string
  /** What that changes. */
  mine: object
}

/**
 * A fixed id, because the table names it in `theirs` before any store exists.
 */
const aPicture = 7

const memberIn = ({ service }: App) => service.store.orgTeachers.find(({ name }) => name === '陈一鸣')!

/**
 * `open` returns a function instead of the record, so the last check looks it up afresh even if
 * saving puts another object in its place. Entries without `row` type straight into a form, and
 * name the button that saves it.
 */
const records: Record<string, Case> = {
  'a venue': {
    async open({ service, go }) {
      const [room] = service.store.rooms
      await go('updataclassroom', { classroomId: room.id })
      return () => service.store.rooms.get(room.id)!
    },
    theirs: { personLimit: 31 },
    row: '场地名称',
    typed: ['场地名称', '二楼画室'],
    mine: { name: '二楼画室' },
  },
  'an institution': {
    async open({ service, go }) {
      const [org] = service.store.orgs
      await go('organizationinfo', { orgid: org.id })
      return () => service.store.orgs.get(org.id)!
    },
    theirs: { number: '13911112222' },
    row: '机构名称',
    typed: ['机构名称', '新芽美术'],
    mine: { name: '新芽美术' },
  },
  'a teacher': {
    async open(app) {
      // The screen needs two ids: that of the membership in the institution, which is the record
      // checked here, and that of the teacher.
      const { id: orgteacherId, teacherId } = memberIn(app)
      await app.go('TU123ChangeTeaInfo', { orgteacherId, teacherId })
      return () => app.service.store.orgTeachers.get(orgteacherId)!
    },
    theirs: { name: '陈一名' },
    row: '昵称',
    typed: ['老师昵称', '小陈老师'],
    mine: { aliasname: '小陈老师' },
  },
  'the own profile': {
    async open({ service, go }) {
      // No id is passed, so the record checked must belong to the account that the test logs in
      // with, here the default one.
      await go('perinfoedit')
      return () => service.store.teachers.find(({ name }) => name === '林静怡')!
    },
    theirs: { selfIntroduction: '画了二十年国画' },
    row: '个人签名',
    typed: ['个人签名', '日日有进'],
    mine: { signature: '日日有进' },
  },
  'a class in its older form': {
    as: 'academic',
    async open({ service, go }) {
      const own = service.store.classes.find(({ name }) => name === '周六创意美术 1 班')!
      await go('classinfoedit', { id: own.id })
      return () => service.store.classes.get(own.id)!
    },
    theirs: { age: [5, 8] },
    row: '班级名称',
    typed: ['班级名称', '周六水彩班'],
    mine: { name: '周六水彩班' },
  },
  "a class's schedule": {
    async open({ service, go }) {
      // The input is the number of lessons, but `mine` is empty: this case checks only that the
      // colleague's new weekly time survives the save.
      const own = service.store.classes.find(({ name }) => name === '周六创意美术 1 班')!
      await go('updateClass', { classId: own.id })
      return () => service.store.classes.get(own.id)!
    },
    theirs: { courseTimes: [{ week: ['日'], startTime: '15:00', endTime: '16:30' }] },
    row: '上课次数',
    typed: ['上课次数', '7'],
    mine: {},
  },
  'a fee outside the courses': {
    async open({ service, go }) {
      // Takes the first fee in the store, whatever it is, since only its name and amount matter.
      const [{ id }] = service.store.otherPrices
      await go('editOtherPrice', { editPriceId: id })
      return () => service.store.otherPrices.get(id)!
    },
    theirs: { cents: 19_900 },
    typed: ['名称', '画袋'],
    save: '保存',
    mine: { name: '画袋' },
  },
  'a fee standard in its older form': {
    async open({ service, go }) {
      // The colleague changes the price and the user the name, so a save that sent the price as
      // first read would fail the check.
      const [{ id }] = service.store.priceStandards
      await go('priceStandardEdit', { editPriceId: id })
      return () => service.store.priceStandards.get(id)!
    },
    theirs: { unitPriceStandard: '150' },
    typed: ['名称', '陶艺标准'],
    save: '保存',
    mine: { name: '陶艺标准' },
  },
  'a homework': {
    as: 'teaching',
    async open({ service: { store }, go }) {
      const { classhourId, teacher } = aHeldLesson(store)
      const post = { classhourId, orgTeacherId: teacher.id, savedAt: 0, text: '画竹子', medias: [] }
      // The homework exists before the screen opens, so publishing changes it. The colleague moves
      // the deadline from the 20th to the 23rd, and the old one must not return with the new text.
      const { id } = store.homework.add({ ...post, deadline: new Date('2026/12/20 20:00').getTime() })
      await go('zuoye', { classhourId })
      return () => store.homework.get(id)!
    },
    theirs: { deadline: new Date('2026/12/23 20:00').getTime() },
    typed: ['请输入作业内容', '画两张竹子'],
    save: '发布',
    mine: { text: '画两张竹子' },
  },
  'a class message': {
    as: 'teaching',
    async open({ service: { store }, go }) {
      const { classhourId, teacher, files } = aHeldLesson(store)
      // Copies a file of the lesson under the fixed id, so that the picture a colleague attaches
      // really exists in the store.
      store.medias.add({ ...store.medias.get(files(1)[0])!, id: aPicture })
      const post = { classhourId, orgTeacherId: teacher.id, savedAt: 0, text: '今天画竹子', medias: [] }
      const { id } = store.classMessages.add(post)
      await go('homework', { classhourId, className: '国画一班', classDate: '2026/12/16', timeDuration: '10:00-11:00' })
      return () => store.classMessages.get(id)!
    },
    theirs: { medias: [aPicture] },
    typed: ['请编辑群发内容，限3000字', '今天画荷花'],
    save: '发布',
    mine: { text: '今天画荷花' },
  },
  "a student's works": {
    as: 'teaching',
    async open({ service: { store }, go }) {
      const { classhourId, students, files } = aHeldLesson(store)
      store.medias.add({ ...store.medias.get(files(1)[0])!, id: aPicture })
      // Begins as a draft, which the colleague publishes. Saving the comment must neither turn it
      // back into a draft nor drop the added picture.
      const { id } = aWork(store, { classhourId, enrollId: students[0].id, isDraft: true })
      await go('GU611evateach', { classhourId })
      return () => store.works.get(id)!
    },
    theirs: { medias: [aPicture], isDraft: false },
    typed: ['请输入评语', '真棒'],
    save: '发布',
    mine: { text: '真棒' },
  },
}

test.each(Object.entries(records))('%s keeps what a colleague has changed meanwhile', async (_, record) => {
  const app = await openApp('blank', { as: record.as ?? 'headmaster' })
  const stored = await record.open(app)
  // Must come after opening and before typing: the screen then holds old values, and only a save
  // that takes in the newer record passes. For the venue, the limit of 31 and the name 二楼画室 must
  // both be there at the end.
  Object.assign(stored(), record.theirs)
  if (record.row) await app.tap(record.row)
  await app.type(...record.typed)
  await app.tap(record.save ?? '确定')
  expect(stored()).toMatchObject({ ...record.theirs, ...record.mine })
})

test("an institution's photos and a class's alternates are added one by one", async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const [org] = store.orgs
  await app.go('OrganizationEdit', {})
  await app.tap('机构环境')
  // A copy, because the next line changes the stored list itself.
  const before = [...org.photos!]
  org.photos!.push('/theirs.jpg')
  // The picker answers with the old photos and the new one, not knowing of the colleague's. The
  // result must hold both additions, the colleague's first.
  await app.answer('photo', [...before, '/mine.jpg'])
  expect(org.photos).toEqual([...before, '/theirs.jpg', '/mine.jpg'])

  const own = store.classes.find(({ name }) => name === '周六创意美术 1 班')!
  // The main teacher is left out, so that both can be alternates.
  const [theirs, mine] = store.orgTeachers.where('orgId', org.id).filter(({ id }) => id !== own.mainTeachId)
  // Emptied before opening, so that the two additions make up the whole expected list.
  own.bxTeachId = []
  await app.go('updateClass', { classId: own.id })
  await app.tap('备选老师')
  own.bxTeachId.push(theirs.id)
  await app.answer('selectTeachCommon', [{ orgTeacherId: mine.id, aliasname: mine.aliasname }])
  expect(store.classes.get(own.id)!.bxTeachId).toEqual([theirs.id, mine.id])
})

test('a record that is gone meanwhile is left', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const [{ id }] = app.service.store.rooms
  await app.go('updataclassroom', { classroomId: id })
  await app.tap('场地名称')
  // Removed while the text editor is open, so the loss can only show when the entry is confirmed.
  app.service.store.rooms.remove(id)
  await app.type('场地名称', '二楼画室')
  await app.tap('确定')
  expect(app.text()).toContain('场地不存在或已被删除')
  await app.tap('确定')
  // Closing the message leads back to the screen before, with no update sent for the missing room.
  expect([app.screen(), app.text(), app.sent('/classroom/update')]).toEqual(['blank', '', []])
})
