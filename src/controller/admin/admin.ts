/*
 * Loads the figures of the administration home and spreads one reply over the summary and two
 * month charts. It loads again after a visit behind a tile and when the day changes, and a new
 * reply puts the summary back to day7 and the charts back to the last six months. Between loads
 * each chart can ask for a range of its own.
 */
import { computed, ref, watch } from 'vue'
import { ask, go, useGoBack } from '@/app/history'
import type { PlainState } from '@/app/screens'
import { useToday } from '@/component/frame/useToday'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import { directions } from '@/records/cashFlow'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { useMonthChart } from './admin/monthChart'
import { directionTexts } from './finance/entryForm'

/** The way into the management of the institution, with its figures. */
export function AdminCtrl() {
  const may = computed(() => ({
    enter: getRole(['boss_tag', 'ceo_tag', 'guanli_tag']),
    analyse: getRole(['analysis_tag']),
    keepBooks: getRole(['gl_finance_tag']),
  }))
  const period = ref<'day7' | 'zuoRi' | 'jinRi'>('day7')
  const liuShui = useMonthChart(async (months) => (await req('/admin/getLiuShui', months))?.liuShui)
  const chanZhi = useMonthChart(async (months) => (await req('/admin/getChanZhi', months))?.chanZhi)

  // Without the right to enter nothing is requested and info is undefined, which the optional
  // chaining below allows for.
  const {
    value: info,
    hasFailed,
    load,
  } = useLoaded(async () => (may.value.enter ? req('/admin/getInfo', { orgId: getLogin.orgId }) : undefined), {
    shows: ['cashFlow'],
  })
  // A missing list is ignored by show, so that chart keeps its bars.
  watch(info, (reply) => {
    period.value = 'day7'
    liuShui.show(reply?.liuShui)
    chanZhi.show(reply?.chanZhi)
  })
  watch(useToday(), load)
  useGoBack(() => go('my.homePage'))

  /** What lies behind a tile may change the figures, and the rights to see them. */
  async function visit(state: PlainState | 'organizationinfo') {
    // The wait lasts until the visited screen has answered; loading sooner would miss what was
    // changed there.
    await (state === 'organizationinfo' ? ask(state, { orgid: getLogin.orgId }) : ask(state))
    await load()
  }

  async function addEntry() {
    // The text for 流入 reads 添加收入(流入).
    const options = directions.map((id) => ({ id, text: `添加${directionTexts[id]}(${id})` }))
    const liushuiType = await chooseOption('记账', options)
    if (liushuiType) await go('addShouRu', { liushuiType })
  }

  const summary = computed(() => info.value?.[period.value])
  return { may, info, period, summary, liuShui, chanZhi, hasFailed, load, visit, addEntry }
}
