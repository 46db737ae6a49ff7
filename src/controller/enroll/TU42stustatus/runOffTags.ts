/*
 * Keeps the institution's loss reasons in rows, together with the editing state of whatever
 * displays them. prepare fetches the list once per activation of the page and leaves editing mode.
 * add and remove wait for the service before they touch rows, so the list on screen follows what
 * was accepted.
 */
import { computed, onActivated, reactive, ref } from 'vue'
import { useReload } from '@/component/loading/useReload'
import { editText } from '@/component/sheets/editText'
import type { RunOffTag } from '@/records/followUp'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'

export const noTag = '无标签'

/** The institution's reasons for which students are lost; `removed` hears the name of one that was deleted. */
export function useRunOffTags(removed: (name: string) => void) {
  const { orgId } = getLogin
  const rows = ref<RunOffTag[]>([])
  const names = computed(() => rows.value.map(({ content }) => content))
  const isEditing = ref(false)
  let isLoaded = false
  onActivated(() => {
    isLoaded = false
  })

  async function load() {
    rows.value = (await req('/newEnroll/getRunOffTagList', { orgId })).runOffTags
    isLoaded = true
  }
  // Until prepare has fetched the list there is nothing on show to refresh, so a reload asks for
  // nothing.
  useReload(() => isLoaded && load())

  /** Before they are shown. */
  async function prepare() {
    if (!isLoaded) await load()
    isEditing.value = false
  }

  const add = (heading: string) =>
    editText({
      title: heading,
      heading,
      placeholder: '请填写学员流失类别，最多10个字',
      max: 10,
      buttons: ['取消', '保存'],
      async check(typed) {
        const content = typed.trim()
        if (!content) return '请填写流失类别！'
        // noTag is reserved along with the existing names. The comparison uses the trimmed text,
        // so a name with added spaces counts as a duplicate.
        if ([noTag, ...names.value].includes(content)) return '此类别已存在，请勿重复添加！'
        if (content === '不限') return '请不要添加系统类别！'
        const { id } = await change('/newEnroll/addRunOffTag', { orgId, content })
        rows.value.push({ id, content })
      },
    })

  async function remove(name: string) {
    // The name must be one of names; an unknown one throws here, before any request is sent.
    const { id } = rows.value.find(({ content }) => content === name)!
    await change('/newEnroll/delRunOffTag', { orgId, runOffTagId: id })
    rows.value = rows.value.filter((row) => row.id !== id)
    removed(name)
  }

  return reactive({
    names,
    isEditing,
    canManage: computed(() => getRole(['check_enroll'])),
    canAdd: computed(() => isEditing.value && rows.value.length < 10),
    prepare,
    add,
    remove,
  })
}
