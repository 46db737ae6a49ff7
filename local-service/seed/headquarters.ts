/*
 * Builds the headquarters' teaching material for one campus: packs hold courses, courses hold
 * lessons, and lessons hold files made of sample pictures. A course that names one of the campus's
 * own is linked to it by name, and through it to its classes, their teachers and their class
 * hours. The campus's courses, classes and hours must therefore exist before this runs, and a
 * changed course name would leave the material without a link.
 */
import { addDays } from '@/service/values/days'
import { objectPath } from '../objects'
import type { HeadquartersLesson, Org } from '../records'
import type { Store } from '../store'
import { sampleAccounts } from './people'

interface CoursePlan {
  name: string
  age: string
  state: '未生成' | '需更新' | '已生成'
  /** The campus's course that it is linked to, whose teachers view it. */
  linkedTo?: string
  lessons: string[]
}

const packs: Record<string, CoursePlan[]> = {
  少儿美术启蒙产品包: [
    {
      name: '色彩与想象',
      age: '4-6',
      state: '已生成',
      linkedTo: '创意美术',
      lessons: ['我家的小房子', '花瓶里的春天', '海底世界', '飞向太空'],
    },
    { name: '绘本里的画', age: '5-8', state: '需更新', lessons: ['森林的早晨', '送给妈妈的花', '小鱼的旅行'] },
    { name: '手工与拼贴', age: '6-9', state: '未生成', lessons: ['纸盒小镇', '立体花束'] },
  ],
  造型基础产品包: [
    {
      name: '素描入门',
      age: '9-12',
      state: '已生成',
      linkedTo: '素描基础',
      lessons: ['线条与轮廓', '明暗五调子', '一点透视'],
    },
    { name: '风景写生', age: '10-15', state: '未生成', lessons: ['取景与构图', '远山与近树'] },
  ],
}

const picture = (number: number) => `${objectPath}works/${number}.png`
/**
 * Pages lie four pictures apart, so that neighbouring lessons don't show the same ones within a
 * kind of file: pages(10, 3) gives 10, 14 and 18.
 */
const pages = (first: number, count: number) => Array.from({ length: count }, (_, page) => picture(first + page * 4))

/**
 * With number 3, the highest that the packs reach, the courseware ends at picture 19; a fifth
 * lesson in a course would ask for picture 20.
 */
const filesOf = (title: string, number: number): HeadquartersLesson['files'] => [
  { kind: '教案', name: `${title} 教案`, pages: pages(number, 2) },
  { kind: '课件', name: `${title} 课件`, pages: pages(number + 8, 3) },
  { kind: '教材', name: '学生练习册', pages: pages(number + 1, 2) },
  { kind: '素材', name: '范画.png', pages: pages(number, 1) },
  { kind: '素材', name: '材料清单.doc', pages: [] },
]

/** The first institution is a campus with two packs, whose lessons are attached to its art classes up to next week. */
export function seedHeadquarters(store: Store, org: Org, today: string) {
  // Called for each institution, but does its work for the first one only.
  const [first] = store.orgs
  if (org.id !== first.id) return
  // Takes the first teacher record with each phone number, as one person can have a record in
  // several institutions. The order of sampleAccounts decides who is who.
  const [headmaster, academic] = sampleAccounts.map(({ phone }) => store.orgTeachers.where('phone', phone)[0]?.id)
  org.coursewareTeacherIds = [academic]
  org.campus = { latitude: 30.51, longitude: 114.4, secretRadius: 500 }

  for (const [packName, courses] of Object.entries(packs)) {
    const { id: packId } = store.coursePacks.add({
      orgId: org.id,
      name: packName,
      totalPortNum: 4,
      endDate: addDays(today, 300),
    })
    for (const [place, { name, age, state, linkedTo, lessons }] of courses.entries()) {
      // Without linkedTo no name matches, so the course has no links, classes or viewers.
      const linkedCourseIds = store.courses
        .filter((each) => each.orgId === org.id && each.name === linkedTo)
        .map(({ id }) => id)
      const classes = linkedCourseIds.flatMap((id) => store.classes.where('courseId', id))
      // The headmaster comes first and sees everything, the main teachers don't. The set leaves
      // one entry for somebody who leads several classes, or for a headmaster who also teaches.
      const teacherIds = new Set(linkedTo ? [headmaster, ...classes.map(({ mainTeachId }) => mainTeachId)] : [])
      const { id: headquartersCourseId } = store.headquartersCourses.add({
        packId,
        name,
        age,
        img: picture(packId + place),
        readyAt: state === '未生成' ? undefined : 0,
        isOutdated: state === '需更新',
        linkedCourseIds,
        viewers: Array.from(teacherIds, (orgTeacherId) => ({ orgTeacherId, isAll: orgTeacherId === headmaster })),
      })
      // Keeps the ids in teaching order, which the class hours below rely on.
      const lessonIds = lessons.map((title, index) => {
        const content = {
          name: `第${index + 1}讲 ${title}`,
          img: picture(index),
          files: filesOf(title, index),
          videos: [],
        }
        return store.headquartersLessons.add({ headquartersCourseId, ...content }).id
      })
      for (const { id } of classes) {
        // Class hours more than a week ahead stay without a lesson.
        const hours = store.classHours.where('classId', id).filter(({ date }) => date <= addDays(today, 7))
        // Every class starts at the first lesson and begins again after the last: with four
        // lessons, the sixth hour has index 5 and gets the second lesson.
        for (const [index, hour] of hours.entries()) hour.lessonId = lessonIds[index % lessonIds.length]
      }
    }
  }
}
