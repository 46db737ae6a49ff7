/*
 * Lists the teachers by search, order and filters, and shows and changes the holders of the key
 * posts. Both tabs draw on one reply: teachers adds each row's posts to it, and posts looks up the
 * holders' names in a map that grows with every load. Changes to the filter or the course trigger
 * the loads through two watchers, one silent and one that tells the count. Visits to other screens
 * run through returnFrom, which ends the search but leaves the other filters. Handing over a post
 * ends with loading the user's own rights again, which may close the posts tab.
 */
import { computed, reactive, ref, watch } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { ask, backTo, useGoBack } from '@/app/history'
import { checkAlert, checkAlert2, shortToast } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import type { Id } from '@/records/id'
import type { ChosenCourse } from '@/screens/pickers'
import { getLogin } from '@/service/remote/environment'
import { failsAs } from '@/service/remote/failsAs'
import { change, req } from '@/service/remote/requests'
import { type KeyPost, keyPosts, postsOf } from '@/service/session/keyPosts'
import { getRole, loadGrant } from '@/service/session/permissions'
import type { SortOrder } from '@/service/text/searchRows'

/**
 * Both omitted fields are added when the request is built: orgId from the login, courseId from the
 * chosen course.
 */
type Filter = Omit<ParamsOf<'/orgteacher/getteacherbyorgidandteachername'>, 'orgId' | 'courseId'>
type Column = '姓名' | '昵称'

export const tabs = ['老师管理', '岗位设置'] as const
export const statuses: Filter['openTag'][] = ['全部状态', '在职老师', '离职老师']
export const permissions: Filter['roleType'][] = ['全部权限', '管理权限', '教务权限', '教学权限', '招生权限']

const leaveHeadship = '您确定要将校长岗位转交给其他老师吗？转交后，新校长将具有所有权限，您只具有基础的管理权限。'
/**
 * Decides two things: these posts can be changed only by the holder of boss_tag, and their new
 * holder is picked among teachers with 管理权限 instead of 招生权限.
 */
const isHeadship = ({ tag }: KeyPost) => tag === 'boss_tag' || tag === 'ceo_tag'
const allCourses: ChosenCourse = { courseId: '', courseName: '全部课程' }
const isHead = () => getRole(['boss_tag', 'ceo_tag'])

/** The institution's teachers, and who of them holds the key posts. */
export function teachAdminCtrl() {
  const tab = ref<(typeof tabs)[number]>('老师管理')
  const filter = reactive<Filter>({ name: '', roleType: '全部权限', openTag: '在职老师' })
  const course = ref(allCourses)
  /** Of all who were listed: a filter that hides its holder doesn't make a post look vacant. */
  const names = reactive(new Map<string, string>())
  useGoBack(() => backTo('admin'))

  const {
    value: reply,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const params = { orgId: getLogin.orgId, ...filter, courseId: course.value.courseId }
      const loaded = await req('/orgteacher/getteacherbyorgidandteachername', params, { quiet: true })
      // Names are added and never removed, so a holder listed once keeps a name under later
      // filters. Keys are strings so that an id finds its entry whether it comes as number or
      // text.
      for (const { orgTeacherId, name } of loaded.teacherInfoList) names.set(String(orgTeacherId), name)
      return loaded
    },
    { shows: ['teachers', 'classes'] },
  )
  const teachers = computed(() =>
    reply.value?.teacherInfoList.map((row) => ({ ...row, posts: postsOf(reply.value!, row.orgTeacherId) })),
  )

  // Search and order load without telling a count; a toast at each change of the search text would
  // be in the way.
  watch(() => [filter.name, filter.orderBy], load)
  watch(
    () => [filter.openTag, filter.roleType, course.value],
    async () => {
      await load()
      // After a failed load there is no count to tell, and the teachers may still be undefined.
      if (!hasFailed.value) shortToast(`共筛选出${teachers.value!.length}位老师！`)
    },
  )

  /** Each column remembers its own direction. */
  const lastOrders: Partial<Record<Column, SortOrder>> = {}
  const orders = ref<Record<Column, SortOrder | ''>>({ 姓名: '', 昵称: '' })
  function sort(column: Column) {
    // A column starts with 正序 and turns at each further use. Tapping 姓名, 昵称, 姓名 gives 正序, 正序, 倒序,
    // because lastOrders keeps the entry of 姓名 while orders shows a direction only for the column
    // in use.
    const order = lastOrders[column] === '正序' ? '倒序' : '正序'
    lastOrders[column] = order
    orders.value = { 姓名: '', 昵称: '', [column]: order }
    filter.orderBy = `${column}首字母${order}`
  }

  /** The search is over once the user has been elsewhere. */
  async function returnFrom<Answer>(visit: Promise<Answer>) {
    const answer = await visit
    filter.name = ''
    return answer
  }

  async function chooseCourse() {
    const inputs = { dataSource: 1, funSource: 2, courseId: course.value.courseId } as const
    // Without a choice the same course is assigned again, which triggers no watcher and so neither
    // a load nor a toast.
    course.value = (await returnFrom(ask('TU411SelectPreCourse', inputs)))?.[0] ?? course.value
  }

  function chooseTab(wanted: typeof tab.value) {
    if (wanted === '岗位设置' && !isHead()) shortToast('仅校长和执行校长可以设置岗位！')
    else tab.value = wanted
  }

  const posts = computed(() =>
    keyPosts.map((post) => ({
      post,
      holderName: names.get(String(reply.value?.[post.holder])),
      canChange: isHeadship(post) ? getRole(['boss_tag']) : isHead(),
    })),
  )

  async function changePost(post: KeyPost) {
    // Giving away the headship is confirmed twice: here for what it means to the user, and again
    // below once the new holder's name is known.
    if (post.tag === 'boss_tag' && (await checkAlert(leaveHeadship)) !== '确定') return
    const holder = reply.value?.[post.holder]
    const chosen = await ask('selectTeachCommon', {
      title: `更换${post.name}`,
      hascheckedlist: holder ? [holder] : [],
      roleType: isHeadship(post) ? '管理权限' : '招生权限',
      hideClear: true,
    })
    if (!chosen?.length) return
    const { orgTeacherId: teachId, name, aliasname } = chosen[0]
    const holderName = name || aliasname
    if (post.tag === 'boss_tag' && !(await checkAlert2(`确认将校长岗位转交给${holderName}吗？`))) return
    // The current filter may hide the new holder from the list, and posts could then find no name
    // for the id.
    names.set(String(teachId), holderName)
    await change('/grant/setPost', { orgId: getLogin.orgId, post: post.tag, teachId })
    // The post has already changed at this point, so a failure here must not read as if the change
    // itself had failed.
    await failsAs(`${post.name}已更换，但您的权限未能更新`, renewGrant())
  }

  async function renewGrant() {
    await loadGrant()
    // Judged by the rights just loaded: whoever gave away the headship must not stay on a tab that
    // chooseTab would now refuse.
    if (!isHead()) tab.value = '老师管理'
  }
  useReload(renewGrant)

  /** No course may hide the new teacher, who has none yet. */
  async function add() {
    await returnFrom(ask('TU121'))
    tab.value = '老师管理'
    course.value = allCourses
  }

  return {
    tab,
    chooseTab,
    filter,
    course,
    chooseCourse,
    orders,
    sort,
    teachers,
    hasFailed,
    load,
    posts,
    changePost,
    open: (orgTeacherId: Id) => returnFrom(ask('teacherInfo', { orgTeacherId })),
    add,
  }
}
