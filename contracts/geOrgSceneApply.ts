/*
 * Covers an application to hold a graded exam at a scene, and the entrance page that belongs to
 * it. The application is submitted first, with or without a `sceneId`; the entrance is then read,
 * set and previewed by that id. Length limits and moments come from the shared exam fields.
 */
import * as v from 'valibot'
import type { BasicInfo, EntrancePreview, GeSceneApply, KaoJiEntrance } from '@/records/exam'
import { adds, type Result, reads, sets } from './contract'
import { contacts, digits, filledUpTo, milliseconds, upTo } from './examFields'
import { optionalId, pictures } from './feeFields'
import { count, id, mediaItem, orEmpty } from './fields'

/**
 * Both keys must be sent, though the text and the list may be empty.
 */
const illustrated = v.strictObject({ txt: upTo(3000), mediaList: pictures(60) })
const period = v.strictObject({ startTime: milliseconds, endTime: milliseconds })

/**
 * `expectFee` needs `orEmpty` because `digits` asks for one digit at least: "" passes there but
 * fails for `expectNum`, which takes 0 to 9999 and reaches the action as a text. An entrance has
 * one to ten periods.
 */
export default {
  '/geOrgSceneApply/getBasicInfo': reads<Partial<BasicInfo>>()({
    orgId: id,
    officeId: optionalId,
    sceneId: v.optional(id),
  }),
  '/geOrgSceneApply/getDetail': reads<Partial<GeSceneApply>>()({ sceneId: id }),
  /** With `sceneId` a stored application is made again. */
  '/geOrgSceneApply/submit': adds<Result>()({
    orgId: id,
    officeId: optionalId,
    sceneId: v.optional(id),
    orgName: filledUpTo(20),
    addressDetail: filledUpTo(30),
    ...contacts,
    expectNum: digits(4),
    expectFee: orEmpty(digits(8)),
    intentionTime: filledUpTo(200),
  }),
  '/geOrgSceneApply/getEntrance': reads<Partial<KaoJiEntrance>>()({ sceneId: id }),
  '/geOrgSceneApply/setEntrance': sets<unknown, 'truthyReply'>()({
    sceneId: id,
    banner: mediaItem,
    title: filledUpTo(50),
    bmStartTime: milliseconds,
    bmEndTime: milliseconds,
    bmNum: count,
    kaoJiTimes: v.pipe(v.array(period), v.minLength(1), v.maxLength(10)),
    address: filledUpTo(20),
    jieShao: illustrated,
    anPai: illustrated,
  }),
  '/geOrgSceneApply/getPreView': reads<EntrancePreview>()({ sceneId: id }),
}
