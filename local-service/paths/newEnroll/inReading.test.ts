/*
 * Tests the list of current students against a small school of three, each made to match different
 * filters. The table sends one filter at a time over neutral defaults and compares the surnames
 * that come back. The last test narrows a teacher's rights and checks both what he sees and what
 * he may change.
 */
import { expect, test } from 'vitest'
import { aCharge, aClass, aClassStudent, aStudent } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import { seed } from '../../seed/index'
import { Service } from '../../service'

function school() {
  const service = new Service({ seed })
  const { store } = service
  // The surnames differ in their first character, so a result can be written as a short string
  // such as 安白.
  const [an, bai, cao] = ['安试', '白试', '曹试'].map((name, index) => aStudent(store, name, `1990000000${index}`))
  const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
  // One cent paid makes this student the case for 缴费不足, and the 20 hours the one for more than 10.
  aCharge(store, { enrollId: an.id, paidCents: 1, buyHours: 20 })
  aCharge(store, { enrollId: bai.id, endDate: '2026/12/18' })
  aClassStudent(store, {
    enrollId: bai.id,
    classId: aClass(store, { mainTeachId: teacher.id, endDate: '2027/06/30' }).id,
  })
  // This student gets neither charge nor class, only a label and an inactive parent.
  cao.labelIds = [store.studentLabels.find(({ name }) => name === '老带新')!.id]
  store.parents.where('enrollId', cao.id)[0].isActive = false

  // The filters are spread last and so override the defaults. The search text is the shared start
  // of the three phone numbers, which keeps the seeded students out.
  async function list(filters: object, phone = '13800000001') {
    const enrollTeacherId = store.orgTeachers.find((each) => each.phone === phone)!.id
    const { enrollInReadInfo } = await askAs(service, phone)('/newEnroll/getInReadStuList', {
      ...{ orgId: an.orgId, enrollTeacherId, page: 1, num: 50, searchName: '199000', courseId: '' },
      ...{ parentState: '不限', chargeStatus: '缴费状态', orderType: '首字母正序', age: '0-99' },
      ...{ testClassIdList: [], classStatus: '', ...filters },
    })
    return enrollInReadInfo.map(({ stuName }: { stuName: string }) => stuName[0]).join('')
  }
  return { service, teacher, an, list }
}

// With two per page the order 安白曹 leaves only 曹 for page 2.
test.each([
  [{ orderType: '首字母倒序' }, '曹白安'],
  [{ page: 2, num: 2 }, '曹'],
  [{ age: '0-6' }, ''],
  [{ chargeStatus: '缴费不足' }, '安'],
  [{ chargeStatus: '即将到期' }, '白'],
  [{ parentState: '未激活' }, '曹'],
  [{ classStatus: '待分班' }, '安曹'],
  [{ remainType: '大于', remainNum: 10 }, '安'],
  [{ remainType: '等于', remainNum: 10 }, '白'],
  [{ endType: '小于', endTime: '2027/01/01' }, '白'],
  [{ stuLabel: '老带新' }, '曹'],
])('the list with %j holds "%s"', async (filters, names) => {
  expect(await school().list(filters)).toBe(names)
})

test("a class teacher sees and changes his classes' students, and those whom he has just registered", async () => {
  const { service, teacher, an, list } = school()
  teacher.tags = ['zs_class_tag']
  // Only 白 is in a class of this teacher.
  expect(await list({}, teacher.phone)).toBe('白')
  const lose = { enrollId: an.id, leftTag: true }
  const reply = await askAs(service, teacher.phone)('/newEnroll/updateEnrollStatusOrOriginType', lose)
  expect(reply.errorMsg).toContain('权限')
  // With the teacher set as the one who follows up 安, the same list shows this student too.
  service.store.enrollments.add({ ...an, followTeacherId: teacher.id })
  expect(await list({}, teacher.phone)).toBe('安白')
})
