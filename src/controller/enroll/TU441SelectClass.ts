/*
 * Offers the classes a charge can pay for, grouped by fee standard, and answers the ids and names
 * of the ticked ones. The groups are loaded once with an empty name; searching only narrows what
 * shownOf returns. Ticks are held apart from the rows, so a search doesn't touch them.
 */
import { reactive, ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { AttendableClass } from '@/records/intake'
import { req } from '@/service/remote/requests'
import { seachName } from '@/service/text/searchRows'

interface Group {
  name: string
  classes: AttendableClass[]
  isOpen: boolean
}

/** Lets the user tick the classes that a charge pays for, all of one fee standard. */
export function TU441Ctrl() {
  const { inputs, answer } = useScreen('TU441SelectClass')
  const { enrollId, chargeId, courseId, classList = [] } = inputs
  const search = ref('')
  /** Ids are compared as texts. */
  const ticked = reactive(new Set(classList.map(String)))
  const isTicked = ({ classId }: AttendableClass) => ticked.has(String(classId))

  const {
    value: groups,
    hasFailed,
    load,
  } = useLoaded(async (): Promise<Group[]> => {
    const question = { enrollId, chargeId, courseId, name: '' }
    const { enrollClassInfoList } = await req('/enroll/getenrollclassbyenrollidorcourseId', question)
    return enrollClassInfoList.map((each) => ({
      name: each.priceStandardName,
      classes: each.classInfoList,
      isOpen: true,
    }))
  })
  // A hit inside a folded group would stay out of sight. Clearing the search folds nothing again.
  watch(search, (text) => {
    if (text) for (const group of groups.value ?? []) group.isOpen = true
  })

  async function tick(group: Group, { classId }: AttendableClass) {
    // Unticking comes first and needs no check: delete returns true only for an id that was
    // ticked.
    if (ticked.delete(String(classId))) return
    const isMixed = groups.value!.some((other) => other !== group && other.classes.some(isTicked))
    if (isMixed) await showAlert('所有班级应保持同一单价基准')
    else ticked.add(String(classId))
  }

  function save() {
    // Gathered from the loaded groups, in their order, so a ticked id that no group lists is not
    // answered.
    const chosen = groups.value?.flatMap(({ classes }) => classes.filter(isTicked)) ?? []
    if (!chosen.length) return showAlert('至少选择一个班级')
    return answer({
      classList: chosen.map((each) => each.classId),
      classNameList: chosen.map((each) => each.className),
    })
  }

  const shownOf = ({ classes }: Group) => seachName(classes, 'className', search.value)
  return { search, groups, hasFailed, load, shownOf, isTicked, tick, save }
}
