/*
 * Loads the teachers of a kind as rows that carry their own tick, and answers with the teachers
 * ticked when the user is done. The two searches only filter these rows: shown narrows the loaded
 * list and matches narrows shown. All of them hold the same row objects, so a tick set in one
 * place counts everywhere. Switching the kind loads new rows, whose ticks come from the reply.
 */
import { computed, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { TeacherByRole } from '@/screens/pickers'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { postsOf } from '@/service/session/keyPosts'

export const roleTypes = [
  '所有老师',
  '在职老师',
  '管理老师',
  '教务老师-不限',
  '教务老师-所有班级',
  '教务老师-任课班级',
  '教学老师',
  '招生老师-不限',
  '招生老师-所有学员',
  '招生老师-分配学员',
  '招生老师-主课学员',
  '总部教务老师',
  '总部教学老师',
]

/** Lets the user tick one teacher of a kind, or several. A search only hides rows: their ticks stay. */
export function GU18SelectRoleCtrl() {
  const { inputs, answer } = useScreen('GU18SelectRole')
  const { hascheckedlist = [], deleteTeacherIdList = [], ismaintea, isRemove, url } = inputs
  const { orgId } = getLogin
  const title = inputs.title || '选择教学老师'
  const isMultiple = inputs.type === 3
  const roleType = ref(inputs.teachType || '教学老师')
  // Settled once from the kind at opening; it does not follow later switches.
  const canSwitch = roleType.value === '所有老师' || roleType.value === '在职老师'
  const search = ref('')

  const {
    value: teachers,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const reply = await req('/orgteacher/orgteacherforselect', {
        orgId,
        type: roleType.value,
        teacherIdList: [...hascheckedlist],
        deleteTeacherIdList: [...deleteTeacherIdList],
      })
      return reply.teacherForSelectList
        .flatMap((group) => group.teacherBriefInfoList)
        .map(({ teacherId: id, name, aliasName, phone, portraitLink, hasChecked }) => ({
          teacher: { id, name: aliasName, nameT: name, phone, img: portraitLink } satisfies TeacherByRole,
          posts: postsOf(reply, id),
          hasChecked,
        }))
    },
    { fillsForm: true },
  )
  watch(roleType, load)
  const { value: headmaster } = useLoaded(() => req('/user/getHeadmaster', { orgId }), {
    isLater: url !== 'headquartersLessonAdmin',
  })

  const shown = computed(() =>
    teachers.value?.filter(({ teacher }) => `${teacher.name}|${teacher.nameT}`.includes(search.value)),
  )
  const isAllTicked = computed(() => shown.value?.every(({ hasChecked }) => hasChecked))

  const isSearching = ref(!!inputs.isSearching)
  const name = ref('')
  /** A single letter is found in either case. */
  const matches = computed(() => {
    // 'k' is tried as 'k' and 'K' and finds Kevin; 'ke' is tried only as typed and does not.
    // Unlike the search above, this one leaves the alias out.
    const texts = /^[a-z]$/i.test(name.value) ? [name.value.toLowerCase(), name.value.toUpperCase()] : [name.value]
    return shown.value?.filter(({ teacher }) => texts.some((text) => teacher.nameT.includes(text)))
  })

  function tick(row: { hasChecked: boolean }) {
    // Must be worked out before the loop below, which clears this row as well. In single choice a
    // second tap gives false and leaves nobody chosen, unless isRemove is set, which keeps the row
    // ticked.
    const isTicked = !row.hasChecked || (!isMultiple && !!isRemove)
    if (!isMultiple) for (const each of teachers.value!) each.hasChecked = false
    row.hasChecked = isTicked
  }

  function tickAll() {
    const isTicked = !isAllTicked.value
    // Rows hidden by the search keep their ticks, both when all are ticked and when they are
    // released.
    for (const row of shown.value!) row.hasChecked = isTicked
  }

  function done() {
    const chosen = teachers.value!.filter(({ hasChecked }) => hasChecked).map(({ teacher }) => ({ ...teacher }))
    // Only ismaintea makes a choice compulsory; otherwise an empty list is a valid answer.
    if (ismaintea && !chosen.length) return showAlert(title === '选择经手人' ? '请选择经手人' : '请选择老师')
    return answer(chosen)
  }

  return {
    title,
    isMultiple,
    roleType,
    canSwitch,
    search,
    isSearching,
    name,
    matches,
    headmaster,
    shown,
    hasFailed,
    load,
    tick,
    isAllTicked,
    tickAll,
    done,
  }
}
