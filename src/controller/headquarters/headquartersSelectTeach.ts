/*
 * Lets the user tick teachers from a loaded staff list and answers the calling screen with the
 * chosen ones. Ticks are kept as a set of ids, next to a running count of free ports that toggle
 * lowers and raises.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { HeadquartersTeacher } from '@/records/headquarters'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/** Chooses who distributes courseware beside the headmaster, or who views a course within its pack's ports. */
export function headquartersSelectTeachCtrl() {
  const { inputs, answer } = useScreen('headquartersSelectTeach')
  const { teachType: type, headquartersCourseId, hascheckedlist = [], coursePackGrantTeacher = [] } = inputs
  const { orgId } = getLogin
  // Ids are held as strings because a Set compares strictly: 7 and '7' would otherwise be two
  // teachers.
  const ticked = reactive(new Set(hascheckedlist.map(String)))
  // The teachers ticked on entry are not deducted here. Without a limitNum the count is infinite
  // and the alert in toggle can't come.
  let freePorts = inputs.limitNum ?? Number.POSITIVE_INFINITY

  const {
    value: staff,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const headmaster = type === '总部教务老师' ? await req('/user/getHeadmaster', { orgId }) : undefined
    const { teachList } = await req('/headquarters/getTeachList', { orgId, type, headquartersCourseId })
    // The headmaster is asked for first, since his id is needed to leave him out of the teachers.
    // For other types no such request is sent.
    return { headmaster, teachers: teachList.filter(({ teacherId }) => !isSame(teacherId, headmaster?.orgTeacherId)) }
  })

  const isTicked = ({ teacherId }: HeadquartersTeacher) => ticked.has(String(teacherId))

  async function toggle({ teacherId }: HeadquartersTeacher) {
    // Teachers already granted within the pack cost no port, so they can be ticked even when none
    // is free, and unticking them frees none.
    const ports = coursePackGrantTeacher.some((id) => isSame(id, teacherId)) ? 0 : 1
    // The delete both tests and unticks: it is true only if the teacher was ticked.
    if (ticked.delete(String(teacherId))) {
      freePorts += ports
    } else if (ports && freePorts <= 0) {
      await showAlert('可查看的老师已达到总部系统端口限制数量，请联系总部购买或修改！')
    } else {
      freePorts -= ports
      ticked.add(String(teacherId))
    }
  }

  function done() {
    // The answer follows the order of the staff list, not of the ticks, and needs the staff to be
    // loaded. A ticked id that the list doesn't hold is dropped.
    const chosen = staff.value!.teachers.filter(isTicked)
    return answer(chosen.map(({ teacherId: id, name, portraitLink: img }) => ({ id, name, img, isAll: false })))
  }

  return { title: inputs.title || '选择老师', staff, hasFailed, load, isTicked, toggle, done }
}
