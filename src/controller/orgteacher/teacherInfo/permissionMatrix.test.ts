/*
 * Checks the matrix without a screen, from tags written as plain words. The helper asks for the
 * state of each tag in the sections and collects the tags by state, so one string shows everything
 * a viewer can switch.
 */
import { expect, test } from 'vitest'
import { permissionMatrix, sections } from './permissionMatrix'

const grant = (tags: string) => Object.fromEntries(tags.split(' ').map((tag) => [tag, true]))
/**
 * Keeps the order of the sections, with a heading's own tag before its rows. The expected strings
 * below have to follow that order.
 */
const all = sections.flatMap(({ tag, rows }) => [...(tag ? [tag] : []), ...rows.map(([, right]) => right)])

function matrixOf(viewer: string, viewed: string, { isDismissed = false, isOwn = false } = {}) {
  const { stateOf, offersDismissal } = permissionMatrix({
    viewer: grant(viewer),
    viewed: grant(viewed),
    isDismissed,
    isOwn,
  })
  // The ending "_tag" is dropped to keep the expectations short; names without it, such as
  // check_enroll, stay whole.
  const those = (state: string) =>
    all
      .filter((tag) => stateOf(tag) === state)
      .map((tag) => tag.replace('_tag', ''))
      .join(' ')
  return { free: those('free'), hidden: those('hidden'), locked: those('locked'), offersDismissal }
}

const scopes = 'check_enroll zs_trace zs_class'
const academic = 'jiaowu_all jiaowu_self'
const timetables = 'kb_all kb_class'

// Each row names the viewer's tags, the teacher's tags and what is free. In the first, the teacher
// has no rights: management, academic, teaching and the student scopes are free, while the
// timetables stay locked until there is an area of work, downloading until there is an academic
// right, and exporting until there is a student scope.
test.each([
  ['boss_tag', '', `guanli ${academic} jiaoxue ${scopes}`],
  ['boss_tag', 'ceo_tag guanli_tag jiaoxue_tag', 'attendance jx_kexiao'],
  [
    'boss_tag',
    'guanli_tag jiaowu_all_tag check_enroll',
    'guanli analysis gl_finance salary jw_downloadwork zs_exportdata',
  ],
  ['guanli_tag', 'guanli_tag jiaowu_all_tag jiaoxue_tag check_enroll', 'attendance jx_kexiao'],
  [
    'ceo_tag',
    'jiaowu_self_tag zs_trace_tag',
    `guanli ${academic} jw_downloadwork ${scopes} zs_exportdata ${timetables}`,
  ],
  ['', 'jiaowu_self_tag zs_trace_tag', `guanli ${academic} jw_downloadwork ${scopes} ${timetables}`],
  ['guanli_tag', 'jiaowu_self_tag zs_trace_tag', `${academic} ${scopes} ${timetables}`],
  ['guanli_tag', 'zs_class_tag jiaoxue_tag', `${academic} attendance jx_kexiao ${scopes} ${timetables}`],
  ['guanli_tag', 'salesleader_tag check_enroll', `${academic} jiaoxue ${timetables}`],
  [
    'guanli_tag',
    'salesleader_tag jiaoxue_tag',
    `${academic} jiaoxue attendance change_classhour check_stu jx_kexiao ${scopes} ${timetables}`,
  ],
])('a viewer with [%s] can switch of a teacher with [%s]: %s', (viewer, viewed, free) => {
  expect(matrixOf(viewer, viewed).free).toBe(free)
})

// Without any area left, the dismissed teacher's switches are locked, and the sub-rights hide
// because their headings are off. The dismissal is still offered, since the same switch takes the
// teacher back.
test('nothing of a dismissed teacher can be switched, and the sub-rights are hidden', () => {
  expect(matrixOf('boss_tag', '', { isDismissed: true })).toMatchObject({
    free: '',
    hidden: 'analysis gl_finance salary attendance change_classhour check_stu jx_kexiao',
    offersDismissal: true,
  })
})

test('managers see only the management sub-rights that they hold themselves', () => {
  const own = 'guanli_tag jiaoxue_tag analysis_tag'
  // On their own page the managers see the held analysis right, but locked: it is in neither list.
  expect(matrixOf(own, own, { isOwn: true })).toMatchObject({
    hidden: 'gl_finance salary',
    free: 'attendance jx_kexiao',
  })
  // The same tags on somebody else's page hide all three, even the one that both hold.
  expect(matrixOf(own, own).hidden).toBe('analysis gl_finance salary')
})

// The columns are the viewer, the viewed, whether they are the same person, and the result. A
// manager gets no offer for a supervisor but does for a teacher with the teaching right alone.
test.each([
  ['boss_tag', 'boss_tag', true, false],
  ['boss_tag', 'ceo_tag', false, true],
  ['ceo_tag', 'boss_tag', false, false],
  ['ceo_tag', 'ceo_tag', true, false],
  ['guanli_tag', 'guanli_tag', true, false],
  ['guanli_tag', 'traceleader_tag', false, false],
  ['guanli_tag', 'jiaoxue_tag', false, true],
  ['jiaoxue_tag', 'jiaoxue_tag', true, true],
])('%s looking at %s (own: %s) is offered the dismissal: %s', (viewer, viewed, isOwn, isOffered) => {
  expect(matrixOf(viewer, viewed, { isOwn }).offersDismissal).toBe(isOffered)
})
