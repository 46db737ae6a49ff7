/*
 * Sends requests in which one id doesn't fit the others, and expects a refusal. For each case
 * open() builds a service of its own, a sound request by path and a set of swaps; the test lays
 * one swap over the sound request of its path.
 */
import { expect, test } from 'vitest'
import { memberNamed } from '../../../test/schools/staff'
import { transferSchool } from '../../../test/schools/transferSchool'
import { askAs } from '../../../test/service/askAs'
import { moneyRequests } from '../../../test/service/moneyRequests'
import { seed } from '../../seed/index'
import { Service } from '../../service'

function open() {
  const service = new Service({ seed })
  const { store } = service
  const member = memberNamed(store, '林静怡')
  // What the requests call teacherId is the id of the member's place in the school. The person's
  // id is member.teacherId, and the last swap below relies on the two being different.
  const { orgId, id: teacherId } = member
  const { saturday, sunday, one, two } = transferSchool(store)
  const { enrollId, stuId, chargeId } = one
  const [classhourId] = saturday.hours
  const money = moneyRequests(store, member, service.now())
  const sound: Record<string, object> = {
    ...Object.fromEntries(Object.entries(money).map(([path, [first]]) => [path, first])),
    '/jiaowu/updateKaoQin': { classhourId, enrollId, stuId, teacherId, state: '出勤' },
    '/jiaowu/getTempAddClasshourStu': { orgId, classId: saturday.id, classhourId },
    '/charge/fmIsCharge': { chargeId, enrollId },
    '/charge/getAddChargeInfo': { enrollId, courseId: store.charges.get(chargeId)!.courseId },
  }
  // Each swap overrides a single field. The first two put an enrolment's id where a student's or a
  // course's belongs: the id exists, but in another table.
  const others = {
    'the place for the child': { stuId: enrollId },
    'the student for the course': { courseId: enrollId },
    'another child': { stuId: two.stuId },
    'another student': { enrollId: two.enrollId },
    'another class': { classId: sunday.id },
    'the other school': { orgId: [...store.orgs][1].id },
    'a colleague as teacher': { teacherId: memberNamed(store, '周敏').id },
    'a colleague as operator': { operatorId: memberNamed(store, '周敏').id },
    'the person for the place': { operatorId: member.teacherId },
  }
  return { sound, others, ask: askAs(service, member.phone) }
}

test.each<[string, keyof ReturnType<typeof open>['others']]>([
  ['/jiaowu/updateKaoQin', 'the place for the child'],
  ['/jiaowu/updateKaoQin', 'another child'],
  ['/jiaowu/updateKaoQin', 'a colleague as teacher'],
  ['/jiaowu/getTempAddClasshourStu', 'another class'],
  ['/charge/getAddChargeInfo', 'the student for the course'],
  ['/charge/fmIsCharge', 'another student'],
  ['/charge/createchargeunpaid', 'another student'],
  ['/charge/removeCharge', 'the other school'],
  ['/charge/updatechargerefundcard', 'a colleague as operator'],
  ['/charge/modifyCharge', 'a colleague as operator'],
  ['/charge/createfolcharge', 'the person for the place'],
])('%s refuses %s', async (path, which) => {
  const { sound, others, ask } = open()
  expect((await ask(path, { ...sound[path], ...others[which] })).errorMsg).toMatch(/信息已变更|不能代替/)
  // Without this, a path that refuses everything would pass. It comes second and on the same
  // store, so the refused request must have left the sound one possible.
  expect((await ask(path, sound[path])).errorMsg).toBeUndefined()
})
