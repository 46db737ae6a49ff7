/*
 * Checks the records that teachers write about a student's lesson, by sending requests as a client
 * would: who may write one and for whom, when it shows in the feed, and under which public id it
 * is shared. Each test builds its own service and held lesson through `school`, so the tests don't
 * depend on their order.
 */
import { expect, test } from 'vitest'
import { aWork } from '../../../test/schools/builders'
import { aHeldLesson } from '../../../test/schools/heldLesson'
import { askAs } from '../../../test/service/askAs'
import { postsOf } from '../../rules/feed/feed'
import { seed } from '../../seed'
import { Service } from '../../service'

function school() {
  const service = new Service({ seed })
  return { service, store: service.store, ask: askAs(service, '13800000003'), ...aHeldLesson(service.store) }
}

test('only a teacher of the class writes a record, for a student who came, with files that are stored', async () => {
  const { service, store, ask, classhourId, next, students } = school()
  const { stuId } = students[0]
  const record = { classhourId, stuId, type: 1, courseRemark: '好', medias: [], audio: null, isDraft: false }
  const path = '/classhourstudent/setREInfo'
  // Each request departs from the valid record in one respect, in the order of the messages below:
  // another caller, another class hour, a file that isn't stored.
  const replies = [
    await askAs(service, '13800000004')(path, record),
    await ask(path, { ...record, classhourId: next.id }),
    await ask(path, { ...record, medias: [{ mediaId: 1, url: '' }] }),
  ]
  expect(replies.map(({ errorMsg }) => errorMsg)).toEqual([
    '您尚无此权限，请联系机构管理老师!',
    '该学员没有上这节课',
    '文件不存在，请重新上传',
  ])
  // Looks at the store too, since a check that ran after the write would give the right message
  // and still leave a work behind.
  expect(store.works.where('classhourId', classhourId)).toEqual([])
})

test('a record that was emptied leaves the feed', async () => {
  const { store, ask, classhourId, students } = school()
  const { orgId } = store.classes.get(store.classHours.get(classhourId)!.classId)!
  // A function, because the feed has to be read anew after each request.
  const texts = () => postsOf(store, orgId).map(({ text }) => text)
  const record = { classhourId, stuId: students[0].stuId, type: 1, medias: [], audio: null, isDraft: false }
  // Both rounds write the record of the same student and class hour, so the second replaces what
  // the first one published.
  for (const [courseRemark, isListed] of [
    ['画得很细', true],
    ['', false],
  ] as const) {
    await ask('/classhourstudent/setREInfo', { ...record, courseRemark })
    expect(texts().includes(courseRemark)).toBe(isListed)
  }
})

test('a record has one public page however it is named; a draft has none', async () => {
  const { store, ask, classhourId, students } = school()
  const work = aWork(store, { classhourId, enrollId: students[0].id, isDraft: true })
  const byItem = { contentId: work.id, type: 1 }
  expect(await ask('/userShareLink/getREShare', byItem)).toHaveProperty('errorMsg')

  // The work is published by changing the object itself, without a request; this relies on the
  // store holding that same object.
  work.isDraft = false
  // Two keys that lead to the same page leave a single id in the set.
  const publicIds = new Set<string>()
  for (const key of [byItem, { classhourId, isHomework: false, stuId: students[0].stuId }]) {
    await ask('/userShareLink/getREShare', key)
    publicIds.add((await ask('/userShareLink/getRESharePublicId', key)).publicId)
  }
  expect([...publicIds]).toEqual([expect.any(String)])
})
