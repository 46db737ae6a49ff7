import { ask, go } from '@/app/history'
import { prompt } from '@/app/prompts'
import { chooseOption, type Option } from '@/component/sheets/chooseOption'
import type { ClassType } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import type { ClassPreset } from '@/screens/classes'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { type Tab, tabs } from './lists'
import type { ClassFilter } from './search'

/** The ways from this screen to the wizards and to the changes of class hours. */
export function useMenus(filter: ClassFilter, showAdded: (list: Tab) => Promise<void>) {
  async function addCourse() {
    if (await ask('addCourse')) await showAdded(tabs.课程管理)
  }

  /** For the course that was tapped, or else the one that the list of classes is filtered by. */
  async function addClass(newClassType: ClassType, course?: CourseRow) {
    const courseId = course?.id ?? filter.courseId
    const preset: ClassPreset = courseId ? { addSource: course ? '课程列表' : '筛选课程', courseId } : {}
    if (await ask('addClass', { newClassType, ...preset })) await showAdded(tabs.班级管理)
  }

  const ways = {
    开设课程: addCourse,
    开设常规班级: (course?: CourseRow) => addClass('常规班级', course),
    '开设主题活动班级(每节课可消课多次)': (course?: CourseRow) => addClass('主题活动', course),
    调整单个班级: () => go('ACHSelClass'),
    '批量删除课时（班级上课次数将减少）': () => go('ACHClassHours', { type: '删除' }),
    '批量顺延课时（班级结束日期将顺延）': () => go('ACHClassHours', { type: '顺延' }),
    '批量调整课时到指定日期（按天调整）': () => go('ACHClassHours', { type: '调整' }),
    集中补课: () => go('makeUpLessons'),
    批量调课: () => go('tempAdjustClasshour'),
    单人调课: () => go('TU149', { type: 5 }),
    临时加课: () => go('tempAddClasshour'),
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
