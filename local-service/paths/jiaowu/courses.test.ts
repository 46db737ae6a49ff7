/*
 * Checks through a whole service how courses are created, changed, listed and protected. Each test
 * starts with a fresh store and one signed-in caller, whose phone decides the rights. Courses and
 * price standards are mostly put into the store directly, past the rules, so that a test can begin
 * from a state such as a closed standard.
 */
import { expect, test } from 'vitest'
import { aCourse, aStandard } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import { seedPeople } from '../../seed/people'
import { Service } from '../../service'

function start(phone = '13800000001') {
  const service = new Service({ seed: seedPeople })
  const { store } = service
  const orgId = [...store.orgs][0].id
  return { store, orgId, ask: askAs(service, phone) }
}

/**
 * A complete request that is accepted, with empty strings for counts that aren't set. The standard
 * comes from the caller, because it has to exist in the store.
 */
const newCourse = (spendId: number) => ({
  name: '国画',
  courseType: '班级教学',
  age: [3, 12],
  subject: '素质教育 - 美术',
  courseImg: '',
  spendId,
  courseExtendNum: '不限次数',
  isReduceHour: true,
  absenceNum: '不限次数',
  isCollectMakeup: false,
  stuNum: 10,
  courseTotalNum: '',
  weekNum: '',
  imgs: [],
  courseInfo: '',
})

test('a course with a missing or odd field is refused, and nothing of it is stored', async () => {
  const { store, orgId, ask } = start()
  const course = { orgId, ...newCourse(aStandard(store).id) }
  for (const odd of [
    { age: undefined },
    { age: [9, 3] },
    { age: '3-12' },
    { stuNum: '10' },
    { weekNum: 100 },
    { name: ' ' },
    { spendId: aStandard(store, { orgId: 1 }).id },
  ]) {
    // An undefined field is left out of the JSON, so the case without an age shows up as {} in a
    // failure.
    expect((await ask('/jiaowu/createCourse', { ...course, ...odd })).errorMsg, JSON.stringify(odd)).toBeTruthy()
  }
  // Looks at the store before the good request, which would otherwise hide a course kept by
  // mistake.
  expect([...store.courses]).toEqual([])
  expect(await ask('/jiaowu/createCourse', course)).toMatchObject({ name: '国画', classNum: 10 })
})

test('a course is changed field by field, as far as its rules allow', async () => {
  const { store, ask } = start()
  const closed = aStandard(store, { isEnable: false })
  // The course is closed and so is its standard, which is what the attempt to open it below runs
  // into.
  const course = aCourse(store, { name: '素描', isCourse: false, spendId: closed.id })
  aCourse(store, { name: '国画' })
  const update = (change: object) => ask('/jiaowu/updateCourse', { courseId: course.id, ...change })

  // The age is taken as strings too, and the row joins the two into one text.
  expect(await update({ name: '素描班', age: ['4', '10'] })).toMatchObject({
    id: course.id,
    name: '素描班',
    age: '4-10',
  })
  // Each change breaks one rule: a name another course has, one lesson more than 200, and opening
  // a course whose standard is closed, though no standard is sent.
  for (const [change, problem] of [
    [{ name: '国画' }, '课程名称重复，请重新输入。'],
    [{ courseTotalNum: 201 }, '课时总数不能大于200'],
    [{ isCourse: true }, '请打开其关联的收费标准或修改为可用的收费标准。'],
  ] as const) {
    expect((await update(change)).errorMsg).toBe(problem)
  }
  // The name comes from the accepted change; the three refused ones left no trace.
  expect(course).toMatchObject({ name: '素描班', isCourse: false })
  expect(await ask('/jiaowu/getCourse', { courseId: course.id })).toMatchObject({
    isOpenPricestandard: false,
    isUpdateSpend: true,
    isDelete: true,
    unitPrice: 100,
  })
})

test('each course set holds what it says', async () => {
  const { store, orgId, ask } = start()
  const { id: spendId } = aStandard(store)
  const common = { spendId, subject: '素质教育 - 美术 - 国画' }
  // Fixed ids let the table below name the expected courses. Course 42 differs by its type, 43 by
  // being closed, and 44 by its subject and standard.
  aCourse(store, { ...common, id: 41, name: '甲' })
  aCourse(store, { ...common, id: 42, name: '乙', courseType: '一对一' })
  aCourse(store, { ...common, id: 43, name: '丙', isCourse: false })
  aCourse(store, { id: 44, name: '丁', subject: '素质教育 - 舞蹈' })
  // Set 3 leaves out the one-to-one course, 4 the closed one, and 5 gives the courses that go with
  // 41. A subject matches by whole levels, whatever the spaces around the dashes: two levels find
  // the three courses below them, but the beginning of a third level finds none.
  for (const [question, ids] of [
    [{ dataSource: 7 }, [41, 42, 43, 44]],
    [{ dataSource: 3 }, [41, 43, 44]],
    [{ dataSource: 4 }, [41, 42, 44]],
    [{ dataSource: 5, courseId: '41' }, [41, 43]],
    [{ dataSource: 7, searchText: '乙' }, [42]],
    [{ dataSource: 7, subject: '素质教育-美术' }, [41, 42, 43]],
    [{ dataSource: 7, subject: '素质教育-美术-国' }, []],
    [{ dataSource: 7, subject: '405' }, [41, 42, 43]],
    [{ dataSource: 7, subject: '10' }, [44]],
    [{ dataSource: 7, subject: '全部科目' }, [41, 42, 43, 44]],
  ] as const) {
    const { courseList } = await ask('/course/getList', { orgId, ...question })
    expect(
      courseList.map(({ id }: { id: number }) => id),
      JSON.stringify(question),
    ).toEqual(ids)
  }
})

test('courses are created and deleted only by those who may', async () => {
  const { store, orgId, ask } = start('13800000003')
  // Stored directly, since this caller couldn't create the course that the next requests try to
  // change and delete.
  const { id, spendId } = aCourse(store)
  expect((await ask('/jiaowu/createCourse', { orgId, ...newCourse(spendId) })).errorMsg).toContain('尚无此权限')
  expect((await ask('/jiaowu/updateCourse', { courseId: id, name: '国画' })).errorMsg).toContain('尚无此权限')
  expect((await ask('/course/deletecourse', { id })).errorMsg).toContain('尚无此权限')
  expect([...store.courses]).toHaveLength(1)
})
