/*
 * Loads the link of one round, arranges its content in two tabs and shares it as a web page. The
 * tabs are derived from the loaded link, so they follow each load.
 */
import { computed } from 'vue'
import { go, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { offerLink } from '@/component/share/offerShare'
import { signUpLink } from '@/component/signUp/signUpLink'
import type { MediaItem } from '@/records/mediaItem'
import type { PageBlock } from '@/records/signUpPage'
import { req } from '@/service/remote/requests'
import { ofRound } from './rounds'

/**
 * Prefers the high-resolution address and falls back to the plain one. No list gives no blocks.
 */
const pictures = (medias?: MediaItem[]) =>
  (medias ?? []).map(({ hdpiUrl, url }): PageBlock => ({ type: 'img', url: hdpiUrl ?? url }))

/** A round's enrolment link as parents see it. */
export function enrollEnterInfoCtrl() {
  const { inputs } = useScreen('enrollEnterInfo')
  const { matchId, round } = inputs
  const {
    value: link,
    hasFailed,
    load,
  } = useLoaded(() => req('/match/getEnrollEnterInfo', ofRound(inputs)), {
    shows: ['matches'],
  })

  const tabs = computed(() => {
    // Until the link has loaded both tabs are empty. Training text comes before its pictures, and
    // an empty text makes no block.
    const { matchInfo, trainInfo } = link.value ?? {}
    const text: PageBlock[] = trainInfo?.txt ? [{ type: 'txt', text: trainInfo.txt }] : []
    return { 比赛介绍: pictures(matchInfo), 培训安排: [...text, ...pictures(trainInfo?.medias)] }
  })

  function share() {
    // Needs the loaded link, so sharing may be offered only after that.
    const { name, orgName, endTime, corver } = link.value!
    // The parents' page reads the source without an equals sign before the id.
    const query = `matchId=${matchId}&round=${round}&recommend_source=SSHDandmatchId${matchId}`
    return offerLink({
      title: `${name}报名正在进行中`,
      description: `${orgName},报名截止时间:${endTime}`,
      thumb: `${corver}?imageView2/1/w/220/h/220`,
      webpageUrl: signUpLink('src/match/enrollEnterInfo', query),
    })
  }

  return { link, tabs, hasFailed, load, share, edit: () => go('editEnrollEnterInfo', { matchId, round }) }
}
