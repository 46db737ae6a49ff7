import { addDays } from '@/service/values/days'
import type { Store } from '../store'

/** Title, and what the video shows: the middle piece stands out. */
const videos = [
  ['开课开班', '先', '开课', '，再为课程开设班级'],
  ['学员登记与缴费', '登记学员后', '缴费分班', '，即可上课'],
  ['考勤与点评', '在教学页', '打考勤', '，课后上传作品'],
  ['老师与权限', '添加老师并设置', '权限', '，分工协作'],
]

/** The manual, and two complaints of the first user: one answered, one not. */
export function seedHelp(store: Store, today: string) {
  videos.forEach(([title, ...pieces], index) => {
    const info = pieces.map((words, place) => ({ words, isHighlight: place === 1 }))
    store.manual.add({ title, info, url: `/storage/app/manual/${index + 1}.webm` })
  })
  const [{ id: userId }] = store.users
  const daysAgo = (days: number) => new Date(`${addDays(today, -days)} 14:20`).getTime()
  store.complaints.add({
    userId,
    sentAt: daysAgo(12),
    content: '导出的报表没有收到邮件。',
    reply: '您好，邮件可能被归入了垃圾箱。\n如仍未找到，请核对邮箱地址后重新导出。',
  })
  store.complaints.add({ userId, sentAt: daysAgo(1), content: '希望课表可以按月查看。', reply: '' })
}
