/*
 * Lists the packs of courses given to the campus, searches them and opens or prepares their
 * courses. One reply holds the packs, and the shown pack is derived from it and a chosen id. A hit
 * of the search leads back into that reply, because the course row there carries the state that
 * decides whether it opens, waits or has to be prepared. Preparing writes the new state into the
 * rows already loaded, without asking for the packs again.
 */
import { computed, reactive, ref, watch } from 'vue'
import { askAndSave, go, useScreen } from '@/app/history'
import { prompt, shortToast } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { FoundInPack, FoundLesson, PackCourse } from '@/records/headquarters'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { withEdits } from '@/service/values/withEdits'

export const searchTypes = ['搜课例', '搜课程'] as const

const tell = (text: string) => prompt({ title: '温馨提示', text, buttons: ['我知道了'] })

/**
 * Holds the state of the search and its results together. Both kinds of search give the same
 * shape, with the list that was not searched left empty.
 */
function useSearch() {
  const search = reactive({ isShown: false, text: '', type: '搜课例' as (typeof searchTypes)[number] })

  async function find() {
    const params = { orgId: getLogin.orgId, orgTeacherId: getLogin.orgTeacherId, searchTxt: search.text }
    // An empty text gives empty results without a request.
    if (!search.text) return { lessons: [], courses: [] }
    if (search.type === '搜课例') {
      return { lessons: (await req('/headquarters/headquartersLessonSearch', params)).lessonList, courses: [] }
    }
    return { lessons: [], courses: (await req('/headquarters/headquartersCourseSearch', params)).courseList }
  }
  // `reactive` unwraps the refs of the loader, so the results are read as `results.value` without
  // a second `.value`.
  const results = reactive(useLoaded(find, { shows: ['courseware'] }))
  // Typing or changing the kind searches again; merely showing or hiding the search does not.
  watch(() => [search.text, search.type], results.load)

  return { search, results }
}

/** The packs of courses that a headquarters has given to the campus. */
export function headquartersLessonAdminCtrl() {
  const { inputs } = useScreen('headquartersLessonAdmin')
  const { orgId } = getLogin
  const requestPacks = () => req('/headquarters/getHeadquartersCoursePackList', { orgId })
  const { value: reply, hasFailed, load } = useLoaded(requestPacks, { shows: ['courseware'] })
  const { search, results } = useSearch()

  const packs = computed(() => reply.value?.coursePackList ?? [])
  const packAt = (id?: Id) => packs.value.find(({ coursePackId }) => isSame(coursePackId, id))
  const shownId = ref(inputs.coursePackId)
  // Falls back to the first pack if no id was given or if none matches. Without packs it is
  // undefined.
  const pack = computed(() => packAt(shownId.value) ?? packs.value.at(0))

  async function choosePack() {
    const options = packs.value.map((each) => ({
      id: each.coursePackId,
      text: each.name,
      note: each === pack.value ? '当前' : undefined,
    }))
    // Closing the choice without picking keeps the pack that was shown.
    shownId.value = (await chooseOption('产品包', options)) ?? shownId.value
  }

  /** The course can stand in its pack and among the results of the search. */
  async function prepare({ id }: PackCourse, need: string) {
    const { result } = await change('/headquarters/createHeadquartersCourse', { orgId, courseId: id })
    // The same course may be held as separate rows in the packs and in the results. Each one has
    // to get the new state, or one place would still offer a download that has begun.
    const rows = [...packs.value.flatMap(({ courseList }) => courseList), ...(results.value?.courses ?? [])]
    for (const row of rows) if (isSame(row.id, id)) row.state = result
    await tell(`${need}，将花费较长的时间，\n您可以离开此页面，先进行其他操作。`)
  }

  // The state decides: a finished course opens, one in progress gives a notice, and a missing one
  // is prepared. An outdated one asks first, and closing that question does nothing, as does any
  // state not named here.
  async function openCourse(course: PackCourse) {
    const view = () => go('headquartersCourseInfo', { courseItem: course })
    if (course.state === '已生成') return view()
    if (course.state === '生成中') return tell('该课程正在下载中，请下载完成后查看')
    if (course.state === '未生成') return prepare(course, '该课程需要下载后查看')
    if (course.state !== '需更新') return
    const choice = await chooseOption('是否将课程更新到最新版本？', ['立即更新', '忽略并查看课程详情'])
    if (choice) await (choice === '立即更新' ? prepare(course, '该课程需要更新后查看') : view())
  }

  // The search closes in any case, but the shown pack changes only if the found one is among the
  // loaded packs.
  function showPackOf({ productPackageId }: FoundInPack) {
    search.isShown = false
    if (packAt(productPackageId)) shownId.value = productPackageId
  }

  // The hit is traced to its course by two ids, first the pack and then the course. If either is
  // missing from the loaded packs, nothing opens.
  async function openCourseOf({ productPackageId, courseId }: FoundLesson) {
    const course = packAt(productPackageId)?.courseList?.find(({ id }) => isSame(id, courseId))
    if (course) await openCourse(course)
  }

  function authorise() {
    // What was authorised on opening is kept, so that the user's ticks can later be told from the
    // changes of others.
    const opened = reply.value?.adminTeacher ?? []
    const inputs = { teachType: '总部教务老师', title: '设置分配课件的老师', hascheckedlist: opened } as const
    return askAndSave('headquartersSelectTeach', inputs, async (chosen) => {
      // Read again at the time of saving, because colleagues may have changed the list while the
      // selection was open. A reply without the list counts as empty.
      const { adminTeacher: stored = [] } = await requestPacks()
      const teacherIds = withEdits({ opened, edited: chosen.map(({ id }) => id), stored })
      await change('/headquarters/setHeadquartersTeacher', { orgId, teacherIds })
      // The saved list is written into the loaded reply, so the next selection starts from it
      // without loading the packs again.
      reply.value!.adminTeacher = teacherIds
      shortToast('授权老师设置成功！')
    })
  }

  return {
    headMaster: getRole(['boss_tag', 'ceo_tag']),
    reply,
    hasFailed,
    load,
    pack,
    search,
    results,
    choosePack,
    openCourse,
    showPackOf,
    openCourseOf,
    authorise,
  }
}
