/*
 * Marks a student as lost, changes the category of the loss, or takes up contact again. The three
 * sheets share one form and one open flag: open empties the form and picks the sheet, and the
 * matching method builds a request from it. They all send through save, which compares the stored
 * state with the server's before anything is written.
 */
import { computed, reactive, ref, watch } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { shortToast } from '@/app/prompts'
import { change } from '@/service/remote/requests'
import { noTag, useRunOffTags } from './runOffTags'
import { refuseIfStateChanged, type StoredStudent } from './storedStudent'

const path = '/newEnroll/updateEnrollStatusOrOriginType'
const emptyForm = () => ({ tag: '', reason: '', switchesValidity: false, isAgainFollow: true })

/** Losing a student, the category of the loss, and following him up again. */
export function useRunOff(student: StoredStudent) {
  const { enrollId } = student
  const form = ref(emptyForm())
  const isOpen = ref(false)
  const sheet = ref<'runOff' | 'againFollow' | 'category'>()
  const isValid = computed(() => student.trace.curValidStatus !== '无效')

  // When a category is deleted, a student who had it falls back to noTag locally.
  const tags = useRunOffTags((name) => {
    if (student.trace.runOffTag === name) student.trace.runOffTag = noTag
  })

  // Each sheet is for a student who is lost, or for one who isn't.
  watch(
    () => student.record?.enrollStatusTrace.leftTag,
    () => {
      isOpen.value = false
    },
  )

  async function open(which: typeof sheet.value) {
    // Both sheets about a loss need the categories, so these are ready before the sheet opens.
    // Following up again uses none.
    if (which !== 'againFollow') await tags.prepare()
    form.value = emptyForm()
    sheet.value = which
    isOpen.value = true
  }

  async function save(sent: ParamsOf<typeof path>, success = '学员状态变更成功！') {
    // Reads the student afresh and must come before the change. If it throws, nothing is sent and
    // the sheet stays open.
    refuseIfStateChanged(student.record, await student.request())
    await change(path, sent)
    isOpen.value = false
    shortToast(success)
  }

  function setLost() {
    const { tag, reason: runOffReason, switchesValidity } = form.value
    // The chosen category may have been deleted since.
    const runOffTag = tags.names.includes(tag) ? tag : ''
    const validStatus = switchesValidity ? '无效' : '有效'
    return save({ enrollId, leftTag: true, runOffTag, runOffReason, isOutOfClass: true, validStatus })
  }

  function followAgain() {
    const { reason: runOffReason, switchesValidity, isAgainFollow } = form.value
    // leftTag is the opposite of isAgainFollow. The validity is sent only if it was switched, as
    // the reverse of the present one; spreading false adds no field.
    return save({
      enrollId,
      enrollCourseId: '',
      leftTag: !isAgainFollow,
      enrollStatus: '',
      runOffReason,
      isAgainFollow,
      ...(switchesValidity && { validStatus: isValid.value ? '无效' : '有效' }),
    })
  }

  async function changeCategory(runOffTag: string) {
    // A student without a category counts as having noTag, so picking noTag then only closes the
    // sheet.
    if (runOffTag === (student.trace.runOffTag || noTag)) isOpen.value = false
    else await save({ enrollId, leftTag: true, runOffTag }, '流失类别变更成功！')
  }

  /** A valid student is either followed up again or made invalid. */
  function toggleAgainFollow() {
    // The two options exclude each other for a valid student, so tapping this one is the same as
    // tapping the other.
    if (isValid.value) toggleValidity()
    else form.value.isAgainFollow = !form.value.isAgainFollow
  }

  function toggleValidity() {
    // Without isCanSetUnvalid neither flag moves, and for a valid student that holds for both
    // options.
    if (!student.trace.isCanSetUnvalid) return
    form.value.switchesValidity = !form.value.switchesValidity
    // For a valid student, switching gives switchesValidity true and isAgainFollow false, so
    // followAgain sends leftTag true with 无效. Switching back restores the form's starting values.
    form.value.isAgainFollow = !form.value.switchesValidity
  }

  function selectTag(name: string) {
    // A second tap on the chosen category clears it, and setLost then sends an empty one.
    form.value.tag = form.value.tag === name ? '' : name
  }

  return reactive({
    stateText: computed(() =>
      student.trace.leftTag ? '流失学员' : student.record.isSpend ? '在读学员' : '待跟进学员',
    ),
    isValid,
    tags,
    form,
    isOpen,
    sheet,
    open,
    selectTag,
    toggleAgainFollow,
    toggleValidity,
    setLost,
    followAgain,
    changeCategory,
  })
}

export type RunOff = ReturnType<typeof useRunOff>
