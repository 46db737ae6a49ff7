/*
 * Runs `followUpLines` once for each way it can treat an entry: a task, a daily record, a
 * registration, and a kind whose lines get labels.
 */
import { expect, test } from 'vitest'
import type { FollowUpRecord } from '@/records/followUp'
import type { MediaItem } from '@/records/mediaItem'
import { followUpLines } from './followUpLines'

const pictures = (mediaId: number): MediaItem[] => [{ mediaId, mediaType: 1, url: '' }]

// A picture's index counts in the list as it has grown so far: 甲乙丙 with pictures at 1 becomes 甲,
// pictures, 乙, 丙, so the ones at 3 land between 乙 and 丙.
test.each<[string, Partial<FollowUpRecord>, object[]]>([
  [
    "a task's pictures stand among its lines",
    {
      taskType: '例行回访',
      info: ['甲', '任务内容：乙', '丙'],
      taskMedias: [1, 3].map((index) => ({ index, mediaDtos: pictures(index) })),
    },
    [{ text: '甲' }, { medias: pictures(1) }, { isRuled: true }, { medias: pictures(3) }, { text: '丙' }],
  ],
  [
    'a daily record has its plan under its day',
    { type: '学员跟进', info: ['内容：甲：乙'], nextPlanContent: ['计划：再问'], nextPlanDate: '2026/12/20' },
    [
      { label: '内容:', text: '甲：乙' },
      { label: '计划:', text: '2026/12/20\n再问' },
    ],
  ],
  ['a registration stays as it is', { type: '登记学员', info: ['来源：到访'] }, [{ text: '来源：到访' }]],
  ['other kinds have labels', { type: '预约试课', info: ['预约课时：周六'] }, [{ label: '预约课时:', text: '周六' }]],
])('%s', (_, given, lines) => {
  // The row's fields come last, so a task replaces the default `taskType`.
  expect(followUpLines({ taskType: '系统记录', teachName: '', dateTime: '', ...given })).toMatchObject(lines)
})
