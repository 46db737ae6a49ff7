/*
 * Runs the whole app on 300 made-up works and leaves two figures on `window`. The replies are set
 * up before the app mounts, so its fetches get them from the start. How deep pictures were loaded
 * is taken first, at the top of the list, because `lastToSecond` then scrolls to the end.
 */
import { createApp } from 'vue'
import App from '@/App.vue'
import { go } from '@/app/history'
import type { WorkRecord } from '@/records/work'
import { answerWith, lastToSecond, moreThan, pause } from '../paging'
import '@/theme.css'

const workNum = 300

const item = (id: number): WorkRecord => ({
  id,
  type: 1,
  name: `学员${id}`,
  headImg: '',
  time: '2026/12/01 10:00',
  isDelete: true,
  teacherName: '许老师',
  teacherSay: '很有自己的想法，细节比上次丰富多了。',
  theme: '秋天的树',
  classhourName: '创意美术1班 2026/12/01 周二 09:00-10:00',
  medias: Array.from({ length: 6 }, (_, place) => ({
    mediaId: id * 10 + place,
    mediaType: 1,
    url: `/storage/app/works/${place % 5}.png?imageView2/1/w/220/h/220|${id}-${place}`,
  })),
  isLove: false,
  myName: '许老师',
  loves: ['妈妈'],
  othersRemarks: [{ id, name: '妈妈', say: '谢谢老师！' }],
})

answerWith(({ index, num }, address) => {
  if (!address.endsWith('/getWorkRecord')) return { grant: { jiaoxue_tag: true }, shouye: 4, newNotices: [] }
  // The last page is cut short: from index 290 with a `num` of 20, 10 works are left.
  return { workRecords: Array.from({ length: Math.min(num, workNum - index) }, (_, place) => item(index + place + 1)) }
})

createApp(App).mount('#app')
await go('my.homePage')

const items = document.getElementsByClassName('feed-item')
await moreThan(0, items)
await pause(1500)
/**
 * A picture that hasn't loaded has a `naturalWidth` of 0 and drops out here.
 */
const loaded = [...document.querySelectorAll<HTMLImageElement>('.media-tile img')].filter((each) => each.naturalWidth)
/**
 * A picture whose top lies at 1624 in a window 812 high counts as 2 screens.
 */
const screensLoaded = Math.max(...loaded.map((each) => each.getBoundingClientRect().top)) / window.innerHeight
Object.assign(window, { screensLoaded })
Object.assign(window, { lastToSecond: await lastToSecond(items, workNum) })
