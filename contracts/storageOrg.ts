/*
 * Asks about uploading for an institution and one kind of traffic.
 */
import * as v from 'valibot'
import { type Result, reads } from './contract'
import { id } from './fields'

export default {
  '/storageOrg/isUpload': reads<Result>()({ orgId: id, type: v.picklist(['空间流量', '视频流量', '']) }),
}
