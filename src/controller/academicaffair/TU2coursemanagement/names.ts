/*
 * A change of the text or the kind runs the search again through the watcher, and `names` then
 * holds the rows in the shape that the supervision filter takes.
 */
import { ref, watch } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import type { Supervised } from './contents'

export const kinds = ['班级', '老师'] as const

/** Finds classes or teachers by a part of their name. */
export function useNames() {
  const kind = ref<(typeof kinds)[number]>('班级')
  const text = ref('')

  async function search(): Promise<Supervised[]> {
    // Noted before the request, so the rows get the id that fits the kind asked for, even if the
    // user switches while waiting.
    const isClass = kind.value === '班级'
    const { teacherAndClassNameList } = await req(
      '/organization/getorgteacherandclassnamebyorgidandpartname',
      { orgId: getLogin.orgId, partName: text.value, page: '1', type: isClass ? 1 : 2, num: '10000' },
      { quiet: true },
    )
    return (teacherAndClassNameList ?? []).map(({ id, name }) =>
      isClass ? { name, classId: id } : { name, orgTeacherId: id },
    )
  }
  const { value: names, load } = useLoaded(search, { isLater: true })
  watch([text, kind], load)

  return { kind, text, names }
}
