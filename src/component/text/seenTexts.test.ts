/*
 * Runs the same two scenarios over each text in a table of screens where several people can edit
 * one text. An entry seeds the store and tells how to reach the input, which button saves, and
 * which stored field holds the result. The first scenario changes that field behind the user's
 * back and expects a notice before the overwrite; the second loses the reply to the user's own
 * save and expects no notice. Both play the colleague or the service by writing straight into the
 * stored record.
 */
import { expect, test } from 'vitest'
import type { Store } from '#service/store'
import { go } from '@/app/history'
import { openApp } from '../../../test/app/openApp'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'

/**
 * One row of the table. `path` is the request that saves the text, needed only to lose its reply;
 * `way` is left out where the input is on the screen that `open` shows.
 */
interface Text {
  open: () => Promise<void>
  /** What is tapped to get to the text. */
  way?: string[]
  placeholder: string
  save: string
  path: string
  /**
   * Has to give the stored object itself and not a copy, since the tests assign to it as well as
   * read it.
   */
  record: () => object
  field: string
}

/**
 * Entries are functions because the store exists only once a test has opened its app; each test
 * thus seeds its own records.
 */
const texts: Record<string, (store: Store) => Text> = {
  "a student's comment"(store) {
    const { classhourId, students } = aHeldLesson(store)
    // The work is tied to the student by the enrolment's `id`, while the screen is opened with
    // `stuId`.
    const { id } = aWork(store, { classhourId, enrollId: students[1].id, text: '画得很好' })
    return {
      open: () => go('GU611evateach', { classhourId, stuId: students[1].stuId }),
      placeholder: '请输入评语',
      save: '发布',
      path: '/classhourstudent/setREInfo',
      record: () => store.works.get(id)!,
      field: 'text',
    }
  },
  "a class hour's message"(store) {
    const { classhourId, teacher } = aHeldLesson(store)
    const message = { classhourId, orgTeacherId: teacher.id, savedAt: 0, text: '今天画竹子', medias: [] }
    const { id } = store.classMessages.add(message)
    const lesson = { className: '国画一班', classDate: '2026/12/16', timeDuration: '10:00-11:00' }
    return {
      open: () => go('homework', { classhourId, ...lesson }),
      placeholder: '请编辑群发内容，限3000字',
      save: '发布',
      path: '/classhour/setHomework',
      record: () => store.classMessages.get(id)!,
      field: 'text',
    }
  },
  homework(store) {
    const { classhourId, teacher } = aHeldLesson(store)
    const post = { classhourId, orgTeacherId: teacher.id, savedAt: 0, text: '画一棵竹子', medias: [] }
    const { id } = store.homework.add({ ...post, deadline: new Date('2026/12/20 20:00').getTime() })
    return {
      open: () => go('zuoye', { classhourId }),
      placeholder: '请输入作业内容',
      save: '发布',
      path: '/classhour/setZuoye',
      record: () => store.homework.get(id)!,
      field: 'text',
    }
  },
  "a lesson's theme"(store) {
    const { classhourId, hour } = aHeldLesson(store)
    return {
      open: () => go('jiaowuKaoQin', { id: hour.classId, classhourid: classhourId }),
      way: ['课后小结', '编辑主题'],
      placeholder: '主题',
      save: '确定',
      path: '/classhour/setPerClasshour',
      record: () => hour,
      field: 'theme',
    }
  },
  "a student's remark"(store) {
    const { students } = aHeldLesson(store)
    const { id: enrollId } = students[1]
    return {
      open: () => go('TU421stuinfochange', { enrollId }),
      way: ['备注(选填)'],
      placeholder: '请输入备注信息',
      save: '保存',
      path: '/enroll/updatestudentinfoforchange',
      record: () => store.enrollments.get(enrollId)!,
      field: 'remark',
    }
  },
  "the institution's introduction"(store) {
    // Takes the first institution of the opened app, so nothing has to be added here.
    const [org] = store.orgs
    return {
      open: () => go('OrganizationEdit'),
      way: ['机构介绍'],
      placeholder: '请输入机构介绍',
      save: '保存',
      path: '/organization/setOrgDetail',
      record: () => org.publicity!,
      field: 'intro',
    }
  },
  'the notes of a venue'(store) {
    // The notes start out empty, so the colleague's text is the first one stored.
    const { id } = store.rooms.add({ orgId: [...store.orgs][0].id, name: '画室', personLimit: 12, detailInfo: '' })
    return {
      open: () => go('updataclassroom', { classroomId: id }),
      way: ['详细信息'],
      placeholder: '详细信息',
      save: '确定',
      path: '/classroom/update',
      record: () => store.rooms.get(id)!,
      field: 'detailInfo',
    }
  },
  'the description of a course'(store) {
    const course = [...store.courses][0]
    return {
      open: () => go('updateCourse', { courseId: course.id }),
      way: ['课程简介(选填)'],
      placeholder: '请编辑内容，255个字符以内',
      save: '确定',
      path: '/jiaowu/updateCourse',
      record: () => course,
      field: 'courseInfo',
    }
  },
}

test.each(Object.entries(texts))(
  '%s that a colleague has changed is shown before it is written over',
  async (_, of) => {
    const app = await openApp('blank', { as: 'headmaster' })
    const { open, way = [], placeholder, save, record, field } = of(app.service.store)
    await open()
    await app.settle()
    for (const text of way) await app.tap(text)
    // Has to come after the screen has loaded and before saving. Done earlier, the colleague's
    // text would be what the user starts from, and no notice would be due.
    Object.assign(record(), { [field]: '助教写的' })
    await app.type(placeholder, '我写的')
    await app.tap(save)
    expect(app.text()).toMatch(/已被修改为： 助教写的 请核对后再提交。/)
    // The first tap on save must send nothing: the colleague's text is still stored.
    expect(record()).toMatchObject({ [field]: '助教写的' })
    // Closes the notice. The colleague's text now counts as seen, so the same typed text goes
    // through on the second save without being entered again.
    await app.tap('确定')
    await app.tap(save)
    expect(record()).toMatchObject({ [field]: '我写的' })
  },
)

test.each(Object.entries(texts))("%s isn't told as changed when the user's own reply was lost", async (_, of) => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { open, way = [], placeholder, save, path, record, field } = of(app.service.store)
  await open()
  await app.settle()
  for (const text of way) await app.tap(text)
  await app.type(placeholder, '我写的')
  // The next request to this path is carried out, but its reply never arrives: the record holds
  // the text although the screen takes the save as failed.
  app.service.loseNext(path)
  await app.tap(save)
  expect(record()).toMatchObject({ [field]: '我写的' })
  // Imitates a service that gives text back with other line breaks. With whitespace removed, as
  // `withoutBlanks` does, it equals the `我写的` that was sent, so it must not pass for a colleague's
  // change.
  Object.assign(record(), { [field]: '我写的\r\n' })
  await app.tap('确定')
  // Differs from the stored text on purpose: only the memory of what was sent before can keep the
  // notice away, not a match with what is typed now.
  await app.type(placeholder, '我写的，再加一句')
  await app.tap(save)
  expect(app.text()).not.toContain('核对后再提交')
  expect(record()).toMatchObject({ [field]: '我写的，再加一句' })
})
