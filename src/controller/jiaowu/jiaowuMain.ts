import { computed, ref } from 'vue'
import { useScreen } from '@/app/history'
import { useTab } from '@/component/frame/useTab'
import { useReload } from '@/component/loading/useReload'
import type { CourseRow } from '@/records/course'
import { getRole } from '@/service/session/permissions'
import { listTopics, type Tab, tabs, useLists } from './jiaowuMain/lists'
import { useMenus } from './jiaowuMain/menus'
import { newClassFilter } from './jiaowuMain/search'
import { useStatistics } from './jiaowuMain/statistics'

/** The academic-affairs tab: an overview, the institution's courses and its classes. */
export function jiaowuMainCtrl() {
  const { arrived } = useScreen('my.jiaowuMain')
  const tab = ref<Tab>(tabs.教务管理)
  const lists = useLists(tab)
  const statistics = useStatistics()
  const menus = useMenus(lists.filter.class, showAdded)
  /** Counts the times that a list begins at its top again. */
  const beginnings = ref(0)
  useReload(() => beginnings.value++, { shows: listTopics })

  const grant = computed(() => getRole(['jiaowu_tag']))
  const seeAllStugrant = computed(() => getRole(['jiaowu_all_tag']))

  async function changeTab(next: Tab) {
    tab.value = next
    beginnings.value++
    if (!grant.value) return
    await (next === tabs.教务管理 ? statistics.setDateTimeCom() : lists.updateData())
  }

  /** The list with the course or class that a wizard has created. */
  function showAdded(list: Tab) {
    lists.resetFilter()
    return changeTab(list)
  }

  useTab('jiaowu', () => {
    const { guideAddClass, guideAddCourse } = arrived()
    lists.resetFilter()
    return changeTab(guideAddClass ? tabs.班级管理 : guideAddCourse ? tabs.课程管理 : tabs.教务管理)
  })

  function showClasses({ id, name }: CourseRow) {
    Object.assign(lists.filter.class, newClassFilter(), { courseId: id, course: name })
    return changeTab(tabs.班级管理)
  }

  return {
    grant,
    seeAllStugrant,
    tab,
    changeTab,
    showClasses,
    lists,
    statistics,
    menus,
    beginnings,
  }
}
