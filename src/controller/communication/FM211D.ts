/*
 * Splits the message's text into pieces and opens the screen that its detail names. One set of
 * inputs serves every target, so values that concern only some screens are left undefined for the
 * others.
 */
import { computed } from 'vue'
import { shortToast } from '@/app/prompts'
import { findState } from '@/app/states'
import { detailStates, type MessageDetail } from '@/records/message'
import { openNamed } from '@/service/session/links'
import { useMessage } from './message/useMessage'

/** A message that leads to the screen which it names. */
export function FM211DCtrl() {
  const message = useMessage('FM211D')
  // 'a|b' gives two pieces; a message without content gives none.
  const pieces = computed(() => message.notification.value?.content?.split('|') ?? [])

  async function look(detail: MessageDetail<'FM211D'>) {
    const { state, stuId, classhourId, enrollId, coursePackId, headquartersCourseId, headquartersCourseName } = detail
    // The name comes from the service, so it is looked up first, and an unknown one ends in a
    // toast.
    if (!(await findState(state))) return shortToast('无法打开该页面')
    await openNamed(state, {
      noticesRemindsType: 2,
      id: Object.values<string>(detailStates).includes(state) ? message.id : undefined,
      stuId,
      classhourId,
      enrollId,
      coursePackId,
      courseItem: headquartersCourseId ? { id: headquartersCourseId, name: headquartersCourseName } : undefined,
      buySpaceRecord_tab: state === 'buySpaceRecord' ? 4 : undefined,
    })
  }

  return { message, pieces, look }
}
