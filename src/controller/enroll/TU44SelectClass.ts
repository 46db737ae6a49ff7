import { reactive, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ChosenClass } from '@/records/enrolment'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

const quiet = { quiet: true }

/** Lets the user choose classes for a student, or among the first hundred of the institution. */
export function TU44SelectClassCtrl() {
  const { inputs, answer } = useScreen('TU44SelectClass')
  const { enrollId, isSingle = false, huanclassId } = inputs
  /** Unset until the first search. */
  const name = ref<string>()

  async function getData() {
    if (enrollId) {
      const reply = await req('/classes/getclassnamebyenrollid', { name: name.value, enrollId }, quiet)
      return reply.classesForSelectList
    }
    const reply = await req(
      '/classes/getclassinfobyorgidandcoursetypeandsubjectidandclassname',
      { orgId: getLogin.orgId, courseType: '', subjectId: '', name: name.value, page: 1, num: 100 },
      quiet,
    )
    return reply.classInfoList
  }

  const { value: classes, hasFailed, load } = useLoaded(getData)
  watch(name, load)

  /** Ids are compared as texts. Each new list begins with the class that was chosen before. */
  const marked = reactive(new Set<string>())
  const isMarked = ({ classId }: ChosenClass) => marked.has(String(classId))
  watch(classes, () => {
    marked.clear()
    if (huanclassId) marked.add(String(huanclassId))
  })

  function mark({ classId }: ChosenClass) {
    if (isSingle) marked.clear()
    if (!marked.delete(String(classId))) marked.add(String(classId))
  }

  const save = () => answer(classes.value!.filter(isMarked))

  return { name, isSingle, classes, hasFailed, load, isMarked, mark, save }
}
