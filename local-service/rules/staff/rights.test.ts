/*
 * Checks which requests the service answers for a member with a given set of tags. Each case
 * starts its own seeded service, overwrites one member's rights and sends requests as that member.
 * The requests are grouped by kind, and the table of cases names the kinds that must be refused or
 * served. Two further tests cover reading class-hour messages through the feed, and who is
 * notified when a parent pays.
 */
import { expect, test } from 'vitest'
import { memberNamed } from '../../../test/schools/staff'
import { askAs } from '../../../test/service/askAs'
import { moneyRequests } from '../../../test/service/moneyRequests'
import { payCourse } from '../../outside/payingParents'
import { seed } from '../../seed/index'
import { Service } from '../../service'
import { inboxOf } from '../notices/messages'

/**
 * Compared in full, so a request that is refused for another reason, such as a bad id, fails the
 * test.
 */
const noRight = '您尚无此权限，请联系机构管理老师!'

/** A member with these rights alone, who may ask about a student in a class. */
function memberWith(tags: string[], isKaoJiAdmin = false) {
  const service = new Service({ seed })
  const { store } = service
  // Replaces the seeded tags outright, so nothing that the member had before can let a request
  // through.
  const member = Object.assign(memberNamed(store, '陈一鸣'), { tags, isKaoJiAdmin })
  const { orgId } = member
  // Enrollment, class and charge are taken from one row so that they belong together. The requests
  // are then valid, and only the rights decide the answer.
  const [{ enrollId, classId, chargeId }] = store.classStudents
  const { stuId } = store.enrollments.get(enrollId)!
  const { courseId } = store.classes.get(classId)!
  const [{ phone }] = store.parents.where('enrollId', enrollId)
  const money = moneyRequests(store, member, service.now())
  // One body for the path is enough here, whereas the money kind below sends all of them.
  const first = (path: string): [string, object] => [path, money[path][0]]
  // The filters come last, so they can add to the common fields or override them.
  const report = (exportType: string, filters = {}): [string, object] => [
    '/admin/export',
    {
      exportType,
      orgId,
      mail: 'a@b.cn',
      isRecordMail: false,
      startDate: service.now(),
      endDate: service.now(),
      search: '',
      ...filters,
    },
  ]
  // The keys are the words used in the refused and served columns below.
  const requests: Record<string, [string, object][]> = {
    // The mall is open to every member.
    money: Object.entries(money)
      .filter(([path]) => !path.startsWith('/payment/'))
      .flatMap(([path, all]) => all.map((sent): [string, object] => [path, sent])),
    reading: Object.entries({
      '/newEnroll/getStuInfoFirstStepList': { orgId },
      '/enroll/getNoChargeStudentList': { orgId },
      '/enroll/getstudentinfoforchange': { enrollId },
      '/student/getstudentinfobystudentidandorgid': { orgId, studentId: stuId },
      '/jiaowu/getClass': { classId },
      '/enroll/getParentInfo': { orgId, phone },
      '/enrollfm/getparentsinfoforchange': { orgId, enrollId, phone },
      '/enroll/getStuCharge': { orgId, enrollId, courseId },
      '/charge/newEnrollGetChargeDetailInfo': { chargeId },
      '/charge/getchargebrowsebyenrollid': { enrollId },
      '/chargeTryClsh/getAllTryChargeList': { orgId, enrollId },
    }),
    record: [
      ...['/newEnroll/stuPayOtherSpend', '/paymentEnroll/updateLiuShui', '/charge/deleteOtherChargeHistory'].map(first),
      [
        '/newEnroll/updateEnrollFollowUpRecord',
        { enrollId, orgTeacherId: member.id, content: '已回访', taskMedias: [], followMedias: [] },
      ],
      ['/newEnroll/setStuLabels', { orgId, enrollId, labels: [] }],
      ['/newEnroll/addStuLabel', { orgId, label: '新标签' }],
      ['/newEnroll/delStuLabel', { orgId, label: '新标签' }],
    ],
    recruiting: [['/receiveCode/createPayCode', { orgId }], report('新生记录', { newStuStatus: '不限' })],
    reports: [
      report('流水', { status: '', typeList: [] }),
      report('产值'),
      report('支出'),
      report('老师课时统计', { isContainsAudi: false }),
      report('考勤记录', { status: '不限' }),
    ],
  }
  return { service, member, requests, ask: askAs(service, member.phone) }
}

// A kind in neither column isn't tested for that member: the row for teaching, for instance, says
// nothing about money.
test.each([
  { who: 'no right', tags: [], refused: 'money reading record recruiting reports', served: '' },
  { who: 'the exams alone', tags: [], isKaoJiAdmin: true, refused: 'record recruiting', served: 'reading' },
  { who: 'teaching', tags: ['jiaoxue_tag'], refused: 'record recruiting reports', served: 'reading' },
  { who: 'the sight of students', tags: ['jiaoxue_tag', 'check_stu'], refused: 'recruiting', served: 'record' },
  { who: 'academic affairs', tags: ['jiaowu_self_tag'], refused: 'recruiting', served: 'record' },
  { who: 'recruiting', tags: ['zs_trace_tag'], refused: 'reports', served: 'record recruiting' },
])('a member with $who is served: $served, and refused: $refused', async ({ tags, isKaoJiAdmin, refused, served }) => {
  const { requests, ask } = memberWith(tags, isKaoJiAdmin)
  // Splitting an empty column still gives one empty word, which matches no kind and falls back to
  // no requests.
  const of = (kinds: string) => kinds.split(' ').flatMap((kind) => requests[kind] ?? [])
  // Soft expectations let the loop go on after a failure, so one run lists every path that answers
  // wrongly. Refusals go first, before served requests such as deleting a label can change the
  // store.
  for (const [path, sent] of of(refused)) expect.soft((await ask(path, sent)).errorMsg, path).toBe(noRight)
  // Served means without any error, not merely without the one about rights.
  for (const [path, sent] of of(served)) expect.soft((await ask(path, sent)).errorMsg, path).toBeUndefined()
})

test('whom the feed shows a message of a class hour may read it there, and comment, but not write it anew', async () => {
  const { service, member, ask } = memberWith(['zs_trace_tag'])
  const { store } = service
  // The class hour has to lie in the member's own institution, which is found through its class.
  const { classhourId } = store.classMessages.find(({ classhourId }) => {
    return store.classes.get(store.classHours.get(classhourId)!.classId)!.orgId === member.orgId
  })!
  expect(await ask('/classhour/getHomeworkInfo', { classhourId })).toMatchObject({ isPush: true })
  expect(await ask('/classhour/getHomeworkDetail', { classhourId })).not.toHaveProperty('errorMsg')
  // The same class hour that could just be read is used, so the refusal concerns writing alone.
  expect((await ask('/classhour/setHomework', { classhourId, homework: '改', medias: [], audio: null })).errorMsg).toBe(
    noRight,
  )
})

test.each([
  ['jiaoxue_tag', 0],
  ['jiaowu_self_tag', 1],
])('a salesman with %s is asked for %i write-offs', (tag, count) => {
  const { service, member } = memberWith([tag])
  const { classes } = service.store
  // The seed may already hold such messages, so only the increase is compared.
  const before = inboxOf(service.store, member, '家长缴费').length
  // The member is the main teacher of the class in both cases, which leaves the tag as the only
  // difference: jiaoxue_tag adds no message, jiaowu_self_tag adds one.
  payCourse(service, { classId: classes.find(({ mainTeachId }) => mainTeachId === member.id)!.id, yuan: 100 })
  expect(inboxOf(service.store, member, '家长缴费')).toHaveLength(before + count)
})
