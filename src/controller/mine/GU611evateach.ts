import { computed, reactive, ref, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { useGoBack, useLeaveGuard, useScreen } from '@/app/history'
import { prompt, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import { stopVoice } from '@/component/media/voicePlayer'
import { mayDropChanges } from '@/component/works/changes'
import { tellError } from '@/service/remote/errors'
import { req, TicketRefused } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { type StudentWorks, studentWorks } from './GU611evateach/studentWorks'

/** Asks whether unsaved changes may be left, unless they are saved as a draft. If that fails, it is asked again. */
async function mayLeaveChanges(works: StudentWorks, isTicked = works.stored!.isDraft): Promise<boolean> {
  if (works.stored!.isPush) return mayDropChanges()
  const box = reactive({ label: '离开并保存为草稿', isTicked })
  const text = '您修改的信息尚未发布，确定离开吗？'
  if ((await prompt({ title: '确认提示', text, box, buttons: ['取消', '确定'] })) !== '确定') return false
  try {
    if (box.isTicked) await works.save(true)
    return true
  } catch (error) {
    if (error instanceof TicketRefused) throw error
    await tellError(error)
    return mayLeaveChanges(works, true)
  }
}

/** Asks about a student's unsaved changes; false when the teacher stays with them. */
async function release(works: StudentWorks): Promise<boolean> {
  if (works.stored && works.isChanged && !(await mayLeaveChanges(works))) return false
  works.discard()
  return true
}

/** The works and comments of a class hour's students, one student at a time. */
export function evateachCtrl() {
  const { inputs, finish } = useScreen('GU611evateach')
  const { classhourId, stuId, type } = inputs
  const position = ref(0)

  const {
    value: lesson,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { studentInfoList, ...heading } = await req('/classhourstudent/getREStuList', { classhourId })
      const named = studentInfoList.filter((student) => isSame(student.stuId, stuId))
      const asked = named.find((student) => isSame(student.type, type)) ?? named[0]
      position.value = stuId ? studentInfoList.indexOf(asked) : 0
      if (position.value < 0) {
        await showAlert('该学员本节课没有出勤')
        await finish()
      }
      return { ...heading, everyone: studentInfoList.map((student) => studentWorks(classhourId, student)) }
    },
    { fillsForm: true },
  )
  const everyone = computed(() => lesson.value?.everyone ?? [])
  const shown = computed(() => everyone.value[position.value])

  watch(shown, (works) => {
    stopVoice()
    works?.load()
  })

  // After a lost reply the teacher sees whether the record was saved.
  useReload(() => shown.value?.refresh())

  async function step(by: 1 | -1) {
    const { length } = everyone.value
    if (await release(shown.value!)) position.value = (position.value + by + length) % length
  }

  useLeaveGuard(async () => {
    if (shown.value && !(await release(shown.value))) return false
    // An upload can end after the teacher has stepped on.
    for (const [index, works] of everyone.value.entries()) {
      if (!works.isChanged) continue
      position.value = index
      if (!(await release(works))) return false
    }
    return true
  })
  useGoBack(() => finish())

  return { classhourId, lesson, hasFailed, load, everyone, position, shown, step, goBack: leaveScreen }
}
