/*
 * Shows the mails with exported reports, last stored first, each as its own list.
 */
import { list, type People } from '../sections'

export default {
  side: '手机',
  title: '邮箱',
  sections({ store }) {
    const mails = [...store.mails].reverse()
    if (mails.length === 0) return [list('收件箱', [], '暂无导出的报表')]
    // A row's first value is its heading, so the remaining values are labelled from column 1 on.
    return mails.map(({ to, subject, sentAt, columns, rows }) =>
      list(
        `${subject}（${new Date(sentAt).toLocaleString('zh-CN')} 发给 ${to}）`,
        rows.map(([first, ...others]) => ({
          text: String(first),
          note: others.map((value, index) => `${columns[index + 1]}：${value}`).join(' · '),
        })),
        '报表中暂无记录',
      ),
    )
  },
} satisfies People
