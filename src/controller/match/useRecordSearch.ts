/*
 * Derives the visible rows of a round from three pieces of state: the search text, the order and
 * one chosen value per filter. The rows are recomputed when these or the loaded info change, so
 * callers never refresh them. A row must match the text and every filter at once.
 */
import { computed, type Ref, reactive, ref } from 'vue'
import type { MatchRoundInfo } from '@/records/match'
import { type SortOrder, seachName, sortBy } from '@/service/text/searchRows'

const sorts = [
  { field: 'enrollTime', label: '报名时间' },
  { field: 'name', label: '名称' },
  { field: 'age', label: '适龄' },
] as const
type SortField = (typeof sorts)[number]['field']

const any = '不限'
/**
 * Serves as the start and as the target of reset; it is copied into the reactive object, so
 * choices don't alter it.
 */
const unfiltered = { category: any, chargeState: any, uploadState: any, submitState: any, award: any }
const latestFirst: [SortField, SortOrder] = ['enrollTime', '倒序']

/** Search, order and filters of a round's enrolments. */
export function useRecordSearch(info: Ref<MatchRoundInfo | undefined>) {
  const text = ref('')
  const order = ref(latestFirst)
  const chosen = reactive({ ...unfiltered })

  const filters = computed(() => {
    const { types, awards, submitNum = 0 } = info.value ?? {}
    // One option per submission made: a submitNum of 2 adds 第1次提交 and 第2次提交.
    const submissions = Array.from({ length: submitNum }, (_, index) => `第${index + 1}次提交`)
    return [
      { field: 'category', label: '类别', options: [any, ...(types ?? [])] },
      { field: 'chargeState', label: '缴费状态', options: [any, '未缴费', '已缴费', '未核销'] },
      { field: 'uploadState', label: '作品状态', options: [any, '未上传', '已上传'] },
      { field: 'submitState', label: '提交状态', options: [any, '已打回', '未提交', ...submissions] },
      { field: 'award', label: '奖项', options: [any, '无奖项', ...(awards ?? [])] },
    ] satisfies { field: keyof typeof unfiltered; label: string; options: string[] }[]
  })

  const rows = computed(() => {
    const all = info.value?.enrollRecordList ?? []
    // Option texts are compared with the row's field as they are, so they must match the server's
    // wording exactly.
    const shown = seachName(all, ({ name, phone }) => `${name} | ${phone}`, text.value).filter((row) =>
      filters.value.every(({ field }) => chosen[field] === any || chosen[field] === row[field]),
    )
    // Sorts in place. The filter above has already made a new array, so the loaded list keeps its
    // order.
    sortBy(shown, ...order.value)
    return shown
  })

  // Wrapping in reactive unwraps the refs, which lets callers write search.rows without .value.
  return reactive({
    text,
    sorts,
    orders: computed(() => ({ enrollTime: '', name: '', age: '', [order.value[0]]: order.value[1] }) as const),
    chosen,
    filters,
    rows,
    sort(field: SortField, direction: SortOrder) {
      order.value = [field, direction]
    },
    reset() {
      text.value = ''
      order.value = latestFirst
      // Assigned into the existing object, since the rows and callers hold on to it.
      Object.assign(chosen, unfiltered)
    },
  })
}
