import { computed, reactive, ref } from 'vue'
import type { StudentOrder } from '@/records/student'
import type { SortOrder } from '@/service/text/searchRows'

type Column = '联络时间' | '首字母'

const sorts = [
  { field: '联络时间', label: '时间' },
  { field: '首字母', label: '姓名' },
] as const

const reversed = (order: SortOrder) => (order === '正序' ? '倒序' : '正序')

/** The order of a list of students, and what its `SortHeader` takes. A tap turns that column's last direction round. */
export function useStudentOrder() {
  const column = ref<Column>('联络时间')
  const directions = reactive<Record<Column, SortOrder>>({ 联络时间: '倒序', 首字母: '倒序' })

  function sort(field: Column) {
    column.value = field
    directions[field] = reversed(directions[field])
  }

  return {
    orderType: computed((): StudentOrder => `${column.value}${directions[column.value]}`),
    sorts,
    /** The names' arrow points down from A to Z. */
    orders: computed(
      (): Record<Column, SortOrder | ''> => ({
        联络时间: column.value === '联络时间' ? directions.联络时间 : '',
        首字母: column.value === '首字母' ? reversed(directions.首字母) : '',
      }),
    ),
    sort,
  }
}
