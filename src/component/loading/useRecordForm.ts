import { watch } from 'vue'
import { showAlert } from '@/app/prompts'
import { seenTexts } from '@/component/text/seenTexts'
import { deepClone } from '@/service/values/utilities'
import { type FieldOf, withEdits } from '@/service/values/withEdits'
import { written } from '@/service/values/written'
import { useAskAgain } from './useAskAgain'
import { useLoaded } from './useLoaded'

interface Options<Form> {
  /** Fields that have a meaning only with each other; see `withEdits`. */
  together?: FieldOf<Form>[][]
  /**
   * The amounts that are booked, with their labels, and their unit if it isn't "元": the user decides again on one that a
   * colleague has changed too.
   */
  amounts?: { [Field in keyof Form]?: string | [label: string, unit: string] }
  /** The longer texts by their labels: one that a colleague has changed too is shown before it is written over. */
  texts?: (form: Form) => Record<string, string | null | undefined>
}

/** The form of a record that is sent back whole, and that a colleague may change while it is open. */
export function useRecordForm<Form extends object>(
  ask: () => Promise<Form>,
  { together = [], amounts = {}, texts = () => ({}) }: Options<Form> = {},
) {
  const askAgain = useAskAgain()
  const { value: form, hasFailed, load } = useLoaded(ask, { fillsForm: true })
  let opened: Form
  const seen = seenTexts()
  /** To be called when the form was stored and the screen stays open. */
  function remember(stored: Form = form.value!) {
    opened = deepClone(stored)
    seen.add(...Object.values(texts(stored)))
  }
  watch(form, () => remember(), { flush: 'sync' })

  const amountFields = Object.keys(amounts) as (keyof Form)[]
  const differ = (field: keyof Form, a: Form, b: Form) => Number(a[field]) !== Number(b[field])

  /** The form as the user has edited it. Writing an amount another way, as 100.00 for 100, isn't a change. */
  function editedForm(): Form {
    const edited = { ...form.value! }
    for (const field of amountFields) if (!differ(field, opened, edited)) edited[field] = opened[field]
    return edited
  }

  /** Whether the user has changed what is stored. */
  function isChanged(): boolean {
    if (!form.value) return false
    const edited = editedForm()
    const fields = Object.keys({ ...opened, ...edited }) as (keyof Form)[]
    return fields.some((field) => written(opened[field]) !== written(edited[field]))
  }

  /**
   * Takes over what has been changed in the stored record, except where the user has changed it too. To be awaited just
   * before the form is sent, with no question in between; false when it can't be sent.
   */
  async function follow(): Promise<boolean> {
    const stored = await askAgain(ask)
    if (!stored) return false
    const before = opened
    const edited = editedForm()
    const disputed = amountFields.filter(
      (field) => differ(field, before, stored) && differ(field, before, edited) && differ(field, edited, stored),
    )
    Object.assign(form.value!, withEdits({ opened: before, edited, stored }, ...together))
    for (const field of disputed) form.value![field] = stored[field]
    const typed = texts(form.value!)
    const told = Object.entries(texts(stored)).flatMap(
      ([label, text]) => seen.problemOf(label, text, typed[label]) ?? [],
    )
    remember(stored)
    const changes = disputed.map((field) => {
      const [label, unit = '元'] = [amounts[field]].flat()
      return `${label}已由${before[field] || 0}${unit}变为${stored[field] || 0}${unit}`
    })
    if (changes.length) told.push(`${changes.join('，')}，请核对后再保存。`)
    if (told.length) await showAlert(told.join('\n'))
    return !told.length
  }

  return { form, hasFailed, load, isChanged, follow, remember }
}
