/*
 * Mounts the chart with bare values and reads back the two style properties that place each bar.
 */
import { expect, test } from 'vitest'
import { mountField } from '../../../test/app/mountPiece'
import BarChart from './BarChart.vue'

// Places are shares of the span that the values and zero cover: 3 and -1 span 4, so zero lies at
// 0.25 and the bar of 3 is 0.75 high. When all are 0, the span is 0 too, and the places must still
// be numbers.
test.each([
  { values: [0.1, 0.4], places: ['0 0.25', '0 1'] },
  { values: [3, -1], places: ['0.25 0.75', '0 0.25'] },
  { values: [0, 0], places: ['0 0', '0 0'] },
])('the bars of $values have the feet and heights $places', async ({ values, places }) => {
  await mountField(BarChart, { bars: values.map((value) => ({ label: '', value })) }, undefined)
  const placeOf = ({ style }: HTMLElement) =>
    `${style.getPropertyValue('--foot')} ${style.getPropertyValue('--height')}`
  expect([...document.querySelectorAll<HTMLElement>('.bar')].map(placeOf)).toEqual(places)
})
