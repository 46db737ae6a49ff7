/*
 * Finds out whether the user teaches or manages, and fetches the classes for that role. The two
 * loads are chained: the class list waits for the first answer on the role, then reloads when the
 * tab or the search changes. The role also decides which screen a class hour opens.
 */
import { reactive, ref, watch } from 'vue'
import { go, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

const TEACHER = 1
const MANAGER = 2

/** The classes whose class hours can be reviewed: a teacher writes the comments, a manager rates them. */
export function evalistCtrl() {
  // A given institution counts just for the manager's list; the question about the role uses the
  // one of the login.
  const { orgId = getLogin.orgId } = useScreen('GU64evalist').inputs
  const tab = ref<'进行中班级' | '已完成班级'>('进行中班级')
  const searchName = ref('')

  const role = useLoaded(
    async () => {
      const asker = { orgId: getLogin.orgId, userId: getLogin.id, page: 1, num: 100 }
      return (await req('/grant/isclassteacher', asker)).isClassTeacher
    },
    { onEveryEntry: true },
  )

  // For another role this sends nothing and returns undefined, which becomes an empty list below.
  async function askClasses(isFinished: boolean) {
    const search = { searchName: searchName.value, isFinished, page: 1 }
    if (role.value.value === TEACHER) {
      const own = { teacherId: getLogin.teacherId, ...search, num: 1000 }
      return req('/classes/getclassinfoandclasshourinfolistbyclassidforteacher', own)
    }
    if (role.value.value === MANAGER) {
      return req('/classes/getclassinfoandclasshourinfolistbyclassidformanager', { orgId, ...search, num: 100 })
    }
  }

  const classes = useLoaded(
    async () => {
      // Read before the request, so the rows are marked with the tab they were asked for even if
      // it changes meanwhile.
      const isFinished = tab.value === '已完成班级'
      const rows = (await askClasses(isFinished))?.classAndClasshourInfoList ?? []
      return rows.map((row) => reactive({ ...row, isFinished, isUnfolded: false }))
    },
    { isLater: true },
  )
  // Just once, although the role is asked on every entry: a reload would replace the rows and fold
  // them again.
  watch(role.value, classes.load, { once: true })
  watch([tab, searchName], classes.load)

  const open = (classhourId: Id) =>
    go(role.value.value === TEACHER ? 'GU611evateach' : 'GU613evadetail', { classhourId })

  return {
    tab,
    searchName,
    rows: classes.value,
    hasFailed: () => role.hasFailed.value || classes.hasFailed.value,
    // Without a role no class can be asked for, so a failed role goes first; its answer then
    // starts the class list through the watch above.
    retry: () => (role.hasFailed.value ? role.load() : classes.load()),
    open,
  }
}
