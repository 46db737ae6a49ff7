/*
 * Keeps the labels in the student's header and the panel in which they are given, created and
 * deleted. The student holds label names while the server takes ids, so `all`, loaded when the
 * panel first opens, serves to translate between them. toggle, remove and add rely on that list,
 * which is dropped when the screen is left.
 */
import { computed, onDeactivated, reactive, ref, watch } from 'vue'
import { showAlert } from '@/app/prompts'
import { useReload } from '@/component/loading/useReload'
import { editText } from '@/component/sheets/editText'
import type { StudentLabel } from '@/records/student'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import type { StoredStudent } from './storedStudent'

/** How many labels fit into the header's first line: 17 characters, of which each gap takes 5. The first always does. */
export function firstLineLength(labels: readonly string[]): number {
  // Starts at -5 to cancel the gap counted for the first label. Three labels of 4 characters give
  // widths 4, 13 and 22; the third goes past 17, so 2 fit.
  let width = -5
  const beyond = labels.findIndex((label, index) => {
    width += 5 + label.length
    return index > 0 && width > 17
  })
  // Finding none beyond the limit gives -1, which means that all fit; an empty list gives 0.
  return beyond < 0 ? labels.length : beyond
}

/** The student's labels in the header, and the panel with all those of the institution. */
export function useLabels(student: StoredStudent) {
  const { orgId } = getLogin
  const names = computed(() => student.trace.followUpTheRecord.stuLabels)
  const all = ref<StudentLabel[]>()
  const isExpanded = ref(false)
  const isOpen = ref(false)
  const isEditing = ref(false)
  // Runs on opening and on closing, so the panel never reopens in editing mode.
  watch(isOpen, () => {
    isEditing.value = false
  })
  onDeactivated(() => {
    isOpen.value = false
    all.value = undefined
    isExpanded.value = false
  })

  async function load() {
    all.value = (await req('/newEnroll/getStuLabels', { orgId })).labels
  }
  // Reloads only a list that was loaded before; otherwise open fetches it when needed.
  useReload(() => all.value && load())

  async function open() {
    if (!all.value) await load()
    isOpen.value = true
  }

  /** All labels are sent together, so those that a colleague has given meanwhile are read first. */
  async function toggle({ id, name }: StudentLabel) {
    // Settled before the requests, from the labels the user saw when tapping.
    const isAdded = !names.value.includes(name)
    const [{ enrollStatusTrace: stored }] = await Promise.all([student.request(), load()])
    const others = stored.followUpTheRecord.stuLabels.filter((each) => each !== name)
    // The limit is checked against the stored labels without this one: with 5 others, adding would
    // make 6. Taking a label off is not limited.
    if (isAdded && others.length >= 5) return showAlert('学员标签最多同时选择5个')
    // Turns names into ids by means of the list just loaded. A name that isn't in it contributes
    // no id.
    const labels = others.flatMap((other) => all.value!.find((label) => label.name === other)?.id ?? [])
    if (isAdded) labels.push(id)
    await change('/newEnroll/setStuLabels', { orgId, enrollId: student.enrollId, labels })
    // Built from the stored labels rather than those shown, so a colleague's additions appear here
    // too.
    student.trace.followUpTheRecord.stuLabels = isAdded ? [...others, name] : others
    for (const label of all.value!) if (label.name === name) label.use = true
  }

  async function remove({ name, use }: StudentLabel) {
    // The `use` flag set by toggle also counts here, so a label just given can't be deleted.
    if (use) return showAlert('该标签已被其他学员使用，不可删除！')
    await change('/newEnroll/delStuLabel', { orgId, label: name })
    all.value = all.value!.filter((label) => label.name !== name)
  }

  const add = () =>
    editText({
      title: '添加标签',
      heading: '添加标签',
      placeholder: '请填写学员标签，最多10个字',
      max: 10,
      buttons: ['取消', '保存'],
      async check(typed) {
        const name = typed.trim()
        if (!name) return '请输入学员标签'
        const { id } = await change('/newEnroll/addStuLabel', { orgId, label: name })
        // The id assigned by the server is needed at once, since toggle sends ids.
        all.value!.push({ id, name, use: false })
      },
    })

  return reactive({
    names,
    shown: computed(() => names.value.slice(0, isExpanded.value ? undefined : firstLineLength(names.value))),
    hasMore: computed(() => firstLineLength(names.value) < names.value.length),
    isExpanded,
    all,
    isOpen,
    isEditing,
    canAdd: computed(() => all.value!.length < 50),
    open,
    toggle,
    remove,
    add,
  })
}

export type Labels = ReturnType<typeof useLabels>
