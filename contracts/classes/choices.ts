import * as v from 'valibot'
import type { ChosenClass } from '@/records/enrolment'
import { reads } from '../contract'
import { count, id, text } from '../fields'

/** A part of a class's name; left out before the first search. */
const name = v.optional(text)

export default {
  '/classes/getclassnamebyenrollid': reads<{ classesForSelectList: ChosenClass[] }>()({ name, enrollId: id }),
  '/classes/getclassinfobyorgidandcoursetypeandsubjectidandclassname': reads<{ classInfoList: ChosenClass[] }>()({
    orgId: id,
    courseType: v.literal(''),
    subjectId: v.literal(''),
    name,
    page: v.pipe(count, v.minValue(1)),
    num: count,
  }),
}
