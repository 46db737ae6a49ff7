/** A session's sign-up page as its editor holds it. */

import { settings } from '@/app/settings'
import { tooLong } from '@/app/values'
import type { BasicInfo, Illustrated, KaoJiEntrance } from '@/records/exam'
import type { MediaItem } from '@/records/mediaItem'
import { format } from '@/service/values/days'

export const mostTimes = 10
/**
 * Written as the number of places when the field was never touched.
 */
const noLimit = 999

/**
 * A missing moment, or zero, gives an empty text, which findGap later reports as not chosen.
 */
const timeText = (moment?: number) => (moment ? format(moment, 'yyyy.MM.dd hh:mm') : '')
/**
 * Reverses timeText: "2026.12.22 09:00" is read as "2026/12/22 09:00" in local time. An empty text
 * would give NaN, hence the check for gaps beforehand.
 */
const momentOf = (text: string) => new Date(text.replaceAll('.', '/')).getTime()

/**
 * Makes sure that both text and list exist, whatever part of them was loaded.
 */
const illustrated = (loaded?: Partial<Illustrated>): Illustrated => ({
  txt: loaded?.txt ?? '',
  mediaList: loaded?.mediaList ?? [],
})

export const timeRow = (times?: { startTime?: number; endTime?: number }) => ({
  startTime: timeText(times?.startTime),
  endTime: timeText(times?.endTime),
})

/**
 * Turns a stored page into texts for editing. There is at least one row of exam times, blank if
 * none is stored, so that the editor has something to fill in.
 */
export const savedForm = (page: Partial<KaoJiEntrance>) => ({
  banner: page.banner,
  title: page.title ?? '',
  bmStartTime: timeText(page.bmStartTime),
  bmEndTime: timeText(page.bmEndTime),
  /** Absent until it is touched, which sets no limit. */
  bmNum: page.bmNum?.toString(),
  kaoJiTimes: page.kaoJiTimes?.length ? page.kaoJiTimes.map(timeRow) : [timeRow()],
  address: page.address ?? '',
  jieShao: illustrated(page.jieShao),
  anPai: illustrated(page.anPai),
})

export type EntranceForm = ReturnType<typeof savedForm>

const { examBanner: url, examBannerId: id } = settings
const defaultBanner: MediaItem = { id, mediaId: id, mediaType: 1, url, originUrl: url }

/**
 * Proposes a page from the basic information, with sign-up starting now. The exam times are set
 * after the spread because savedForm has put a blank row there, which must be replaced.
 */
export const newForm = (basic: Partial<BasicInfo>): EntranceForm => ({
  ...savedForm({
    banner: basic.banner || defaultBanner,
    title: `${new Date().getFullYear()}年社会美术水平考级报名开始啦！`,
    bmStartTime: Date.now(),
    bmEndTime: basic.applyEndDate,
    address: [basic.province, basic.city, basic.area, basic.lifeareaName].join(''),
    jieShao: illustrated({ mediaList: basic.jieShao?.mediaList }),
    anPai: illustrated({ txt: '本周六起每个周末连续培训至考试前' }),
  }),
  kaoJiTimes: [timeRow({ startTime: basic.kaoJiStartDate, endTime: basic.kaoJiEndDate })],
})

/**
 * Must find nothing before pageOf is called, which relies on the banner and on moments that can be
 * read.
 */
export function findGap(form: EntranceForm): string | undefined {
  if (!form.banner) return '请上传学员报名入口banner'
  if (!form.title.trim()) return '请输入标题'
  if (!form.bmStartTime) return '请选择报名开始时间'
  if (!form.bmEndTime) return '请选择报名结束时间'
  // Only a field that was emptied is a gap. An untouched one is undefined, passes here and becomes
  // 999 in pageOf.
  if (form.bmNum === '') return '请输入报名人数'
  // Each row needs both ends, so one unfinished row among several is enough to stop.
  for (const { startTime, endTime } of form.kaoJiTimes) {
    if (!startTime) return '请选择考级开始时间'
    if (!endTime) return '请选择考级结束时间'
  }
  if (!form.address.trim()) return '请输入考级地点'
  return tooLong(20, { 考级地点: form.address })
}

/** Of a form without a gap. */
export const pageOf = (form: EntranceForm): KaoJiEntrance => ({
  ...form,
  banner: form.banner!,
  bmStartTime: momentOf(form.bmStartTime),
  bmEndTime: momentOf(form.bmEndTime),
  bmNum: Number(form.bmNum ?? noLimit),
  kaoJiTimes: form.kaoJiTimes.map((row) => ({ startTime: momentOf(row.startTime), endTime: momentOf(row.endTime) })),
})
