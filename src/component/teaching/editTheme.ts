/*
 * Opens the editor for a lesson's theme and, once the service has taken the new one, brings the
 * loaded records into line with it.
 */
import { editSharedText } from '@/component/sheets/editSharedText'
import type { Lesson, TeachingPlace } from '@/records/teaching'
import { change } from '@/service/remote/requests'
import { getAfterData, getFrontData, renewRecords } from '@/service/teaching/lessonRecords'

/** Lets the teacher change the theme that preparation and summary share. On the teaching tab it can't be emptied. */
export const editTheme = (hour: Lesson, place: TeachingPlace, value = '') =>
  editSharedText({
    title: '主题',
    kind: 'text',
    buttons: ['取消', '确定'],
    value,
    max: 15,
    // Either record holds the theme, so the one that is already loaded decides which is asked for.
    ask: async () => (await (hour.front ? getFrontData(hour, place) : getAfterData(hour)))?.theme ?? '',
    check(theme) {
      // Blanks alone count as empty here; elsewhere an empty theme may be saved.
      if (place === '教学' && !theme.trim()) return '请输入主题'
      if (theme.length > 15) return '字数请不要超过15字'
    },
    async save(theme) {
      const content = place === '教学' ? hour.front?.content : undefined
      const params = { classhourId: hour.classhourId, theme, content }
      await change('/classhour/setPerClasshour', params)
      // Preparation and summary each keep a copy, and either may not be loaded. A failed `change`
      // throws before this, so both keep the old theme.
      for (const record of [hour.front, hour.after]) if (record) record.theme = theme
      renewRecords(hour, place)
    },
  })
