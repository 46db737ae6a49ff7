/*
 * Plays the headquarters that hands out courses and licenses packs to institutions. A course's
 * state, worked out from the record and the clock, decides which button its row gets: finishing
 * the preparation or publishing a new version. Publishing flags the course and messages the staff
 * concerned, while changed terms are written straight onto the pack.
 */
import { Refused } from '../context'
import type { Id } from '../records'
import { sendMessage } from '../rules/notices/messages'
import { mayDistribute, packOf, stateOf } from '../rules/teaching/headquarters'
import { button, choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'

function courseAt({ store }: Service, id: Id) {
  const course = store.headquartersCourses.get(id)
  if (!course) throw new Refused('该总部课程不存在')
  return course
}

export function publishVersion(service: Service, { id }: { id: Id }) {
  const { store, now } = service
  const course = courseAt(service, id)
  course.isOutdated = true
  // Only members of the institution that holds the course's pack are considered, and of those only
  // the ones who may distribute courses. The link in the message leads them to that pack.
  const told = store.orgTeachers
    .where('orgId', packOf(store, course).orgId)
    .filter((member) => mayDistribute(store, member))
  sendMessage(
    { store, now: now() },
    told.map((member) => member.id),
    {
      category: '系统通知',
      title: '课件更新',
      text: `总部课程“${course.name}”有新版本，请及时更新`,
      body: { type: '查看类', link: { state: 'headquartersLessonAdmin', coursePackId: course.packId } },
    },
  )
  return '已发布新版本'
}

export function finishPreparing(service: Service, { id }: { id: Id }) {
  // The present time, in milliseconds, becomes the moment of readiness, whatever was stored there
  // before.
  courseAt(service, id).readyAt = service.now().getTime()
  return '课程已生成'
}

export function setTerms(
  { store }: Service,
  { id, totalPortNum, endDate }: { id: Id; totalPortNum: number; endDate: string },
) {
  const pack = store.coursePacks.get(id)
  if (!pack) throw new Refused('该产品包不存在')
  // Zero ports are accepted. Fractions, negative numbers and NaN, as from an unreadable entry, are
  // refused before the pack is touched.
  if (!Number.isInteger(totalPortNum) || totalPortNum < 0) throw new Refused('请填写端口数')
  Object.assign(pack, { totalPortNum, endDate })
  return '已修改授权'
}

export default {
  side: '合作方',
  title: '总部',
  sections: ({ store, now }) => [
    list(
      '分发的课程',
      Array.from(store.headquartersCourses, (course) => {
        const { id, name } = course
        const state = stateOf(course, now())
        // The object is indexed by state, so each state that `stateOf` can return needs an entry,
        // even an empty one for a row without buttons.
        const buttons = {
          未生成: [],
          生成中: [button('立即生成', finishPreparing, { id })],
          需更新: [],
          已生成: [button('发布新版本', publishVersion, { id })],
        }[state]
        return { text: name, note: packOf(store, course).name, value: state, buttons }
      }),
      '暂无分发的课程',
    ),
    form(
      '产品包授权',
      {
        id: {
          label: '产品包',
          choices: choicesOf(
            store.coursePacks,
            (pack) => `${pack.name}（${pack.totalPortNum} 个端口，至 ${pack.endDate}）`,
          ),
        },
        totalPortNum: { label: '端口数', type: 'number', initial: 4 },
        endDate: { label: '授权到期日', type: 'day' },
      },
      { 修改: setTerms },
    ),
  ],
} satisfies People
