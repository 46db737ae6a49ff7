/*
 * Edits a trial pack on a deep clone and answers it to the standard's editor, which saves it
 * later. A pack with a combo list applies to several standards, each entry carrying that
 * standard's share of the hours; without the list it is a single pack. Changes to entries are
 * recorded for that later save: type marks added and changed ones, while delCombo collects the ids
 * of removed ones. Only copying a stored single pack sends a request from here.
 */
import { computed, reactive, ref } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { useScreen } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import type { ComboEntry, PriceStandardRow } from '@/records/classPriceStand'
import type { Id } from '@/records/id'
import { moneyShowTxt } from '@/service/fees/money'
import { faultOfLimits, unlimited } from '@/service/fees/trialTerms'
import { change } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { deepClone } from '@/service/values/utilities'
import { findTermsProblem } from './trials/checks'
import { usePackCopy } from './usePackCopy'

const limitProblems = {
  mixed: '如果设定不限，全部都要是不限！',
  sum: '如果设定课时限制，那么所有都要设置自然数，加起来等于总课时数！',
}

const entryOf = ({ id, name, unitPrice }: PriceStandardRow): ComboEntry => ({
  id,
  name,
  unitPrice,
  classhourNum: unlimited,
  type: '新增',
})

/** Edits a copy of a fee standard's trial pack; saving is left to the standard. */
export function addTryCoursePackCtrl() {
  const { inputs, answer } = useScreen('addTryCoursePack')
  const { noRepeatName, editPriceId, priceStandList = [] } = inputs
  const form = reactive(deepClone(inputs.tryCoursePack))
  // Taken from the reactive form, so changes to this array show up in the form. It must be changed
  // in place, as a new array in form.combo would leave this one behind.
  const { combo } = form
  const isNew = form.firstAdd === true
  form.delCombo ??= []
  form.remarks ??= ''
  const current = priceStandList.find(({ id }) => isSame(id, editPriceId))
  // A new combined pack starts with the standard it is created under, whose noDel mark sets it
  // apart from entries added later.
  if (isNew && current) combo?.push({ ...entryOf(current), noDel: true })
  const isChanged = useUnsavedGuard(() => form)

  const isEntry = (standardId?: Id) => combo?.some(({ id }) => isSame(id, standardId))
  const candidates = computed(() => priceStandList.filter(({ id }) => !isEntry(id)))
  const isAdding = ref(false)

  function add() {
    if (!candidates.value.length) return showAlert('已无更多可选择的收费标准！')
    isAdding.value = true
  }

  // Called without ids it just closes the choice. The picked rows are collected before push runs,
  // so the shrinking list of candidates doesn't disturb them.
  function addEntries(ids: Id[] = []) {
    isAdding.value = false
    combo!.push(...candidates.value.filter(({ id }) => ids.includes(id)).map(entryOf))
  }

  function setLimit(entry: ComboEntry, limit: string) {
    // Only a stored entry, known by its comboId, becomes '修改'; one added on this visit stays '新增'
    // whatever limit it gets. Picking the same limit again marks nothing.
    if (entry.comboId && limit !== entry.classhourNum) entry.type = '修改'
    entry.classhourNum = limit
  }

  function removeEntry(entry: ComboEntry) {
    // The service has to be told about a stored entry, whereas one that was never stored simply
    // disappears.
    if (entry.comboId) form.delCombo!.push(entry.comboId)
    combo!.splice(combo!.indexOf(entry), 1)
  }

  // For a total of 10, shares of 4 and 6 pass, as do shares that are all unlimited; 4 beside an
  // unlimited one gives 'mixed', and 4 with 5 gives 'sum'.
  function findComboProblem(entries: ComboEntry[]): string | undefined {
    if (entries.length < 2) return '请至少给组合试课包添加二个适用的收费标准！'
    const limits = entries.map(({ classhourNum }) => classhourNum)
    const fault = faultOfLimits(limits, form.classhourNum)
    return fault && limitProblems[fault]
  }

  function confirm() {
    form.price = moneyShowTxt(form.price)
    const problem = findTermsProblem(form) ?? (combo && findComboProblem(combo))
    if (problem) return showAlert(problem)
    if (noRepeatName.includes(form.name)) return showAlert('试课包名称重复，请修改！')
    if (!form.id) form.type = '新增'
    else if (isChanged()) form.type = '修改'
    // Without its own standard, a combined pack goes on under the others but must no longer be
    // listed here. It is hidden, not deleted, so that the save still carries its delCombo.
    if (combo && !isEntry(editPriceId)) form.isHide = true
    return answer(form)
  }

  async function remove() {
    // The warning differs because deleting a combined pack takes it from its other standards too.
    const loss = combo ? '一旦删除，其关联收费标准对应的相同组合试课包均删除。' : '一旦删除，无法恢复。'
    if (!(await confirmAlert(`您确定要删除该试课包吗？\n${loss}`))) return
    form.type = '删除'
    await answer(form)
  }

  return {
    form,
    isNew,
    title: `${isNew ? '新增' : '修改'}${combo ? '组合' : '单一'}试课包`,
    /** The service copies what it has stored. */
    canCopy: computed(() => !isNew && !combo && !form.type && !isChanged()),
    ...usePackCopy(inputs, (pricestandardIds) =>
      change('/pricestandard/copyTryCoursePack', { tryCoursePackId: form.id!, pricestandardIds }),
    ),
    candidates,
    isAdding,
    add,
    addEntries,
    setLimit,
    removeEntry,
    confirm,
    cancel: leaveScreen,
    remove,
  }
}
