import { getCamelChars } from '@/service/text/pinyin'

const surnames = [
  ...'安白蔡曹陈程崔戴邓丁董杜范方冯高葛龚郭韩何贺洪侯胡黄贾江姜蒋金孔赖雷黎李廖林刘龙卢陆罗吕马毛孟倪欧潘彭钱秦邱任邵沈石宋苏孙谭汤唐田万汪王韦魏吴夏肖谢熊徐许薛严杨姚叶易于余袁曾张赵郑钟周朱邹',
]
const given = [
  '子涵',
  '一诺',
  '雨桐',
  '浩然',
  '梓萱',
  '宇轩',
  '欣怡',
  '诗琪',
  '思远',
  '乐',
  '俊杰',
  '可馨',
  '明轩',
  '若曦',
  '天佑',
  '小满',
  '嘉怡',
  '沐阳',
  '安琪',
  '博文',
]
const classes = ['周六创意美术1班', '少儿舞蹈启蒙班', '硬笔书法提高班', '跆拳道白带班', '周三声乐小组课']

export interface Student {
  tag: string
  stuId: number
  stuName: string
  stuAliasname: string
  stuAge: number
  portraitLink: string
  classNames: string[]
}

/** As many students as wanted, by their initial letters. */
export function someStudents(count: number): Student[] {
  return Array.from({ length: count }, (_, index) => {
    const stuName = surnames[(index * 7) % surnames.length] + given[(index * 3 + Math.floor(index / 97)) % given.length]
    const stuAliasname = index % 4 ? stuName : `小${stuName.at(-1)}`
    return {
      tag: getCamelChars(stuName)[0],
      stuId: index + 1,
      stuName,
      stuAliasname,
      stuAge: 3 + ((index * 5) % 14),
      portraitLink: '',
      classNames: index % 3 ? [classes[index % classes.length]] : [],
    }
  }).sort((a, b) => a.tag.localeCompare(b.tag))
}
