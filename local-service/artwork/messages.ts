/*
 * Draws the icon of a message category: a white line drawing on a coloured, rounded square. The
 * category's name is looked for at the end of the path, and a path with none of them gives
 * undefined.
 */
import { box, group, line, picture } from './svg'

/**
 * This piece and the next start with an absolute `M`, so they can be joined to other path data
 * without shifting.
 */
const calendar = 'M4 6h16v14H4ZM8 3v5M16 3v5'
const yuan = 'M9 8l3 4 3-4M12 12v5M9 12.5h6M9 15h6'

/** A ground colour and a line drawing on a grid of 24, by category. */
const icons: Record<string, [string, string]> = {
  系统通知: ['#4f8fe0', 'M6 16v-5a6 6 0 0 1 12 0v5l2 2H4ZM10 21h4'],
  机构通知: ['#26b293', 'M3 10v5h4l9 5V5l-9 5ZM19.5 9.5q2 3 0 6'],
  家长缴费: ['#f0a12e', `M12 3a9 9 0 1 0 .01 0${yuan}`],
  考勤提醒: ['#8c78dd', 'M12 3a9 9 0 1 0 .01 0M12 7v5l3.5 2.5'],
  家长请假: ['#ef7f5a', `${calendar}M9 14h6`],
  费用预警: ['#d9596a', 'M12 4l9 16H3ZM12 10v4M12 17v.2'],
  线上预约: ['#36a9c9', `${calendar}M9 14l2 2 4-4`],
  课程通知: ['#5fb787', 'M12 7Q8 4 3 5v13q5-1 9 2 4-3 9-2V5q-5-1-9 2v13'],
  课后作业: ['#6b86d6', 'M4 20l1-5L16 4l4 4L9 19ZM14 6l4 4'],
  营销活动: ['#ef6f8c', 'M5 21V4h14l-3 4.5 3 4.5H5'],
  费用提醒: ['#e08a3c', `M4 4h16v16H9l-5 2Z${yuan}`],
  费用登记: ['#2f9e8f', 'M5 3h14v18l-3.5-2-3.5 2-3.5-2L5 21ZM9 8h6M9 12h6'],
  生日提醒: ['#f2849e', 'M4 20v-9h16v9ZM4 15q2 2 4 0t4 0 4 0 4 0M12 11V8M12 4.5v.2'],
  发件箱: ['#7d8b99', 'M21 3L3 11l7 3 3 7ZM21 3L10 14'],
}

export function drawMessageIcon(path: string): string | undefined {
  // The Chinese name may stand in the path as it is or percent-encoded, so both spellings are
  // compared.
  const [, icon] =
    Object.entries(icons).find(([name]) =>
      [name, encodeURI(name)].some((written) => path.endsWith(`notification_icon/${written}APP.png`)),
    ) ?? []
  if (!icon) return
  const [ground, drawing] = icon
  // The grid of 24 is moved by 10, which centres it in 44.
  return picture(44, 44, box(0, 0, 44, 44, ground, { rx: 13 }), group('translate(10 10)', line(drawing, '#fff', 1.8)))
}
