/*
 * Declares three read calls about an organisation's storage; the two quota calls share one request
 * shape, whose `sizeType` can only be 'GB'.
 */
import * as v from 'valibot'
import type { StorageQuota, VideoQuota } from '@/records/mall'
import { type Result, reads } from '../contract'
import { id } from '../fields'

const sized = { orgId: id, sizeType: v.literal('GB') }

export default {
  '/storageOrg/isUpload': reads<Result>()({ orgId: id, type: v.picklist(['空间流量', '视频流量', '']) }),
  '/storageOrg/getStorageInfo': reads<StorageQuota>()(sized),
  '/storageOrg/getVideoStorageInfo': reads<VideoQuota>()(sized),
}
