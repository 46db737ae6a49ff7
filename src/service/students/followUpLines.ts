import type { FollowUpRecord } from '@/records/followUp'
import type { MediaItem } from '@/records/mediaItem'

/** A text, with its label or a rule above it where it has one; or pictures. */
export type FollowUpLine = { label?: string; text: string; isRuled?: boolean } | { medias: MediaItem[] }

function labelled(line: string) {
  const colon = line.indexOf('：')
  return colon < 0 ? { text: line } : { label: `${line.slice(0, colon)}:`, text: line.slice(colon + 1) }
}

function taskLines({ info = [], taskMedias = [] }: FollowUpRecord) {
  const lines: FollowUpLine[] = info.map((text) => ({ text, isRuled: text.includes('任务内容：') }))
  for (const { index, mediaDtos } of taskMedias) lines.splice(index, 0, { medias: mediaDtos })
  return lines
}

function dailyLines({ info = [], medias = [], nextPlanContent = [], nextPlanDate }: FollowUpRecord) {
  const plan = nextPlanContent.slice(0, 1).map(labelled)
  return [
    ...info.slice(0, 1).map(labelled),
    ...(medias.length ? [{ medias }] : []),
    ...plan.map(({ label, text }) => ({ label, text: [nextPlanDate, text].filter(Boolean).join('\n') })),
  ]
}

/** What an entry of a student's history says, in the order in which it is shown. */
export function followUpLines(entry: FollowUpRecord): FollowUpLine[] {
  const { taskType, type = '', info = [] } = entry
  if (taskType !== '系统记录') return taskLines(entry)
  if (type === '学员跟进') return dailyLines(entry)
  return ['登记学员', '数据导入', '变更学员状态'].includes(type) ? info.map((text) => ({ text })) : info.map(labelled)
}
