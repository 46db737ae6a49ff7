/*
 * Builds the micro-site of a fixed office from a small table and a numbered picture scheme, so no
 * request is made for it. The state name picks the table entry, and the result carries the site,
 * its title, the tabs whose pictures open, and a step to the application form with the office id
 * from the screen's inputs.
 */
import { go, useScreen } from '@/app/history'
import { settings } from '@/app/settings'
import type { MicroSite } from '@/records/exam'

/**
 * Numbers start at 0, so a `bannerCount` of 3 gives `banner/0.png` to `banner/2.png`, and a
 * label's position in `labels` names both its badge and its page.
 */
const picture = (kind: string, number: number) => `${settings.appFiles}exam/${kind}/${number}.png`

const usualTabs = ['中心简介', '考级流程', '专业选择', '证书查询']

/** `tappableTabs` are those whose pictures open in the viewer. */
const sites = {
  China_WGW: { title: 'ZUZ艺术水平考级', bannerCount: 3, labels: usualTabs, tappableTabs: [] },
  HeNan_WGW: { title: '河南考级办微官网', bannerCount: 3, labels: usualTabs, tappableTabs: [1, 3] },
  HuBei_WGW: { title: '湖北考级办微官网', bannerCount: 3, labels: usualTabs, tappableTabs: [3] },
  HuBei2_WGW: {
    title: '湖北考区办微官网',
    bannerCount: 4,
    labels: ['关于我们', '报考须知', '考点申请', '考级查询'],
    tappableTabs: [],
  },
  Test_WGW: { title: '考级测试平台', bannerCount: 3, labels: usualTabs, tappableTabs: [3] },
}

export type FixedSiteName = keyof typeof sites

/** A micro-site whose content comes with the app. */
export function fixedSiteCtrl(state: FixedSiteName) {
  const { kaoJiBanId } = useScreen(state).inputs
  const { title, bannerCount, labels, tappableTabs } = sites[state]
  const site: MicroSite = {
    banners: Array.from({ length: bannerCount }, (_, number) => picture('banner', number)),
    tabs: labels.map((name, number) => ({ name, ico: picture('badge', number), imgs: [picture('page', number)] })),
    join: false,
  }
  return {
    title,
    site,
    tappableTabs,
    marksBadge: state !== 'HuBei2_WGW',
    apply: () => go('applyKaoJi', { kaoJiBanId }),
  }
}
