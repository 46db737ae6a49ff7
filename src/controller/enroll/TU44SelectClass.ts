import { ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { useTicks } from '@/component/lists/useTicks'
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

  /** A class that a later search hides stays chosen. */
  const ticks = useTicks(() => classes.value, 'classId', huanclassId ? [huanclassId] : [])
  /** Every class that was listed, in that order. */
  const known = new Map<string, ChosenClass>()
  watch(classes, (rows) => {
    for (const row of rows ?? []) known.set(String(row.classId), row)
  })

  function mark(row: ChosenClass) {
    if (isSingle) ticks.clear()
    ticks.toggle(row)
  }

  const save = () => answer([...known.values()].filter(ticks.has))

  return { name, isSingle, classes, hasFailed, load, ticks, mark, save }
}
