/*
 * Loads activities and mini courses in one request and offers the cards of the chosen tab for
 * spreading or for a look at their enrolments. The art shows are no part of that reply; their tab
 * merely switches the cards off.
 */
import { computed, ref, watch } from 'vue'
import { go } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ActivityCard } from '@/records/activity'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { spreadActivity } from './activity/spread'

export const tabs = ['微营销', '微课程', '微画展'] as const

/**
 * The art shows have no hint here, because shown is false on their tab.
 */
const emptyHints = {
  微营销: '尚无微营销活动\n请到网页版-招生吧-微营销中发起团购秒杀活动',
  微课程: '尚无微课程\n请到网页版-招生吧-微课程中创建微课程',
}

/** The institution's recruitment material, to be spread. It opens on the first tab that has any. */
export function activityCtrl() {
  const tab = ref<(typeof tabs)[number]>('微营销')
  const {
    value: lists,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const { activityList, miniCourseList } = await req('/miniWeb/getActivityList', { orgId: getLogin.orgId })
    return { 微营销: activityList ?? [], 微课程: miniCourseList ?? [] }
  })
  watch(lists, (loaded) => {
    // Takes the first tab with content: no activities but 3 mini courses gives 微课程, and two empty
    // lists give 微画展. This runs again whenever lists changes, so a later load can move the user
    // off a chosen tab.
    tab.value = loaded?.微营销.length ? '微营销' : loaded?.微课程.length ? '微课程' : '微画展'
  })

  /** Nothing while the art shows are shown. */
  const shown = computed(
    () => tab.value !== '微画展' && { cards: lists.value?.[tab.value], hint: emptyHints[tab.value] },
  )

  const spread = (card: ActivityCard) => spreadActivity(card, tab.value === '微课程')
  // The number is converted before the test because the text '0' would count as true. Without
  // enrolments no screen is opened.
  const openRecords = ({ id, enrollNum }: ActivityCard) => Number(enrollNum) && go('activityRecord', { id })

  return { tab, shown, hasFailed, load, spread, openRecords }
}
