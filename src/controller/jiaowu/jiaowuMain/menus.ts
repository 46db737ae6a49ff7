import { go } from '@/app/history'
import { prompt } from '@/app/prompts'
import { chooseOption, type Option } from '@/component/sheets/chooseOption'
import type { ClassType } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import { AACClasshour, zhaoshenchengkimg } from '@/service/handOver/bags'
import { data } from '@/service/handOver/scratchPad'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { tabs } from './lists'
import type { ClassFilter } from './search'

/** The ways from this screen to the wizards and to the changes of class hours. */
export function useMenus(filter: ClassFilter) {
  const { jiaowu, ACH } = data

  function addCourse() {
    jiaowu.totab = tabs.课程管理
    return go('addCourse')
  }

  /** For the course that was tapped, or else the one that the list of classes is filtered by. */
  function addClass(newClassType: ClassType, course?: CourseRow) {
    const preset = course
      ? ({ addSource: '课程列表', courseId: course.id, age: course.age } as const)
      : ({ addSource: filter.courseId ? '筛选课程' : '', courseId: filter.courseId, age: '' } as const)
    Object.assign(jiaowu.newClass, preset)
    Object.assign(jiaowu, { totab: tabs.班级管理, newClassType })
    return go('addClass')
  }

  function adjustBatch(type: typeof ACH.type) {
    ACH.type = type
    return go('ACHClassHours')
  }

  function compensate(state: string) {
    zhaoshenchengkimg.classId = null
    return go(state)
  }

  const ways = {
    开设课程: addCourse,
    开设常规班级: (course?: CourseRow) => addClass('常规班级', course),
    '开设主题活动班级(每节课可消课多次)': (course?: CourseRow) => addClass('主题活动', course),
    调整单个班级() {
      ACH.selClassUrl = 'jiaowuMain'
      return go('ACHSelClass')
    },
    '批量删除课时（班级上课次数将减少）': () => adjustBatch('删除'),
    '批量顺延课时（班级结束日期将顺延）': () => adjustBatch('顺延'),
    '批量调整课时到指定日期（按天调整）': () => adjustBatch('调整'),
    集中补课: () => compensate('makeUpLessons'),
    批量调课: () => compensate('tempAdjustClasshour'),
    单人调课() {
      AACClasshour.type = 5
      return go('TU149')
    },
    临时加课: () => compensate('tempAddClasshour'),
  }
  type Way = keyof typeof ways

  async function SelectModal(title: string, list: readonly Option<Way>[], course?: CourseRow) {
    const chosen = await chooseOption(title, list)
    if (chosen) await ways[chosen](course)
  }

  const plain = (...entries: Way[]) => entries.map((id) => ({ id, text: id }))
  const openings = plain('开设常规班级', '开设主题活动班级(每节课可消课多次)')

  async function courseware() {
    const { result, grant } = await req('/headquarters/getIsHeadquarters', {
      orgId: getLogin.orgId,
    })
    if (result && (grant || getRole(['boss_tag', 'ceo_tag']))) return go('headquartersLessonAdmin')
    const text = result ? '您尚未被授权。' : '您尚未使用总部系统。'
    await prompt({ title: '温馨提示', text, buttons: ['我知道了'] })
  }

  return {
    addCourse,
    openClass: (course?: CourseRow) => SelectModal('开设班级', openings, course),
    openCourseOrClass: () => SelectModal('开课开班', [...plain('开设课程'), ...openings]),
    adjustHours: () =>
      SelectModal(
        '调整课时',
        plain(
          '调整单个班级',
          '批量删除课时（班级上课次数将减少）',
          '批量顺延课时（班级结束日期将顺延）',
          '批量调整课时到指定日期（按天调整）',
        ),
      ),
    makeUp: () =>
      SelectModal('学员补课', [
        { id: '集中补课', text: '集中补课', note: '另外安排时间集中给缺课学员补课' },
        { id: '批量调课', text: '批量调课', note: '缺课学员批量调到其他课时补课' },
        { id: '单人调课', text: '单人调课', note: '缺课学员逐个调到其他课时补课' },
        { id: '临时加课', text: '临时加课', note: '临时把学员加到其他课时上课' },
      ]),
    courseware,
  }
}

export type Menus = ReturnType<typeof useMenus>
