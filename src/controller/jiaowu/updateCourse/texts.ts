/*
 * Offers the editors for a course's name, its three counts and its introduction. Their callbacks
 * return a problem as text to be shown, or save through the stored course that the other actions
 * of the screen share. A rename also reaches the kept list of classes, whose rows carry the
 * course's name.
 */
import { editSharedText } from '@/component/sheets/editSharedText'
import { editText } from '@/component/sheets/editText'
import { keptLists } from '@/service/classes/keptLists'
import { findNameClash } from '../courseForm'
import { rename } from '../rename'
import type { StoredCourse } from './storedCourse'

const counts = {
  stuNum: { title: '满班人数', most: 999, tooMany: '满班人数最高为999人！' },
  courseTotalNum: { title: '上课次数', most: 200, tooMany: '上课次数最高为200次！' },
  weekNum: { title: '上课频率', most: 99, tooMany: '每周上课频率最高为99次！' },
}

const longestInfo = 255

/** The fields of a course that are typed. Each editor stays open until its text is saved. */
export function useTexts({ json, ask, save }: StoredCourse) {
  const editName = () =>
    rename('课程名称', json.value.name, async (name) => {
      const clash = await findNameClash(name)
      if (clash) return clash
      // Has to be read before save, which writes the new name into json; afterwards no row would
      // match the old one.
      const before = json.value.name
      await save({ name })
      // The list is missing until it has been loaded, and then there is nothing to rename.
      for (const row of keptLists.classList ?? []) if (row.courseName === before) row.courseName = name
    })

  function editCount(field: keyof typeof counts) {
    const { title, most, tooMany } = counts[field]
    return editText({
      title,
      value: json.value[field],
      kind: 'number',
      async check(text, putBack) {
        const count = Number(text)
        if (count > most) return tooMany
        // Catches 0, 1.5, the empty text (Number gives 0) and what is no number (NaN). Here the
        // stored value is put back, while a number that is too high stays to be corrected.
        if (!Number.isInteger(count) || count < 1) {
          putBack()
          return '请输入大于0的数值'
        }
        await save({ [field]: count })
      },
    })
  }

  function openCourseInfo() {
    const value = json.value.courseInfo ?? ''
    const hint = `请编辑内容，${longestInfo}个字符以内`
    return editSharedText({
      title: '课程简介',
      heading: '课程主要内容',
      placeholder: hint,
      buttons: ['取消', '确定'],
      value,
      max: longestInfo,
      ask: async () => (await ask()).courseInfo ?? '',
      // A stored text that is already too long passes as long as it is unchanged: 300 characters
      // may be confirmed as they are, but 256 new ones may not.
      check: (courseInfo) => (courseInfo !== value && courseInfo.length > longestInfo ? hint : undefined),
      save: (courseInfo) => save({ courseInfo }),
    })
  }

  return { editName, editCount, openCourseInfo }
}
