import { editText } from '@/component/sheets/editText'
import type { Lesson, TeachingPlace } from '@/records/teaching'
import { change } from '@/service/remote/requests'
import { getFrontData, renewRecords } from '@/service/teaching/lessonRecords'

/** Lets the teacher change the theme that preparation and summary share. On the teaching tab it can't be emptied. */
export function editTheme(hour: Lesson, place: TeachingPlace, value = '') {
  async function save(theme: string) {
    if (place === '教学' && !theme.trim()) return '请输入主题'
    if (theme.length > 15) return '字数请不要超过15字'
    if (theme === value) return
    const content = place === '教学' && hour.front ? (await getFrontData(hour, place))?.content : undefined
    const params = { classhourId: hour.classhourId, theme, content }
    await change('/classhour/setPerClasshour', params, { confirmedBy: 'truthyReply' })
    for (const record of [hour.front, hour.after]) if (record) record.theme = theme
    renewRecords(hour, place)
  }
  return editText({ title: '主题', value, max: 15, check: save })
}
