/*
 * Describes the requests that read and store addresses: the type argument gives the reply, the
 * object the fields that may be sent. An address is created in one of two forms, which differ in
 * `realnessTag`.
 */
import * as v from 'valibot'
import type { AddressDetail } from '@/records/address'
import type { Id } from '@/records/id'
import { reads, sets } from './contract'
import { id, text } from './fields'

/**
 * Shared by creating and updating a detail, so a change here affects both. Creating sends null or
 * -1 as the `id`, updating the stored one.
 */
const address = {
  province: text,
  city: text,
  area: text,
  districtId: v.nullable(id),
  lifeareaId: v.nullable(id),
  lifeareaName: text,
  lifeareaInfo: text,
  streetInfo: text,
  realnessTag: v.literal(true),
  coordinateX: v.literal(''),
  coordinateY: v.literal(''),
}

export default {
  '/address/getdetail': reads<{ addressDetail: AddressDetail } | null>()({ id }),
  '/address/create': sets<{ address: { id: Id } }, 'address'>()({
    districtId: id,
    lifeareaId: text,
    lifeareaName: text,
    lifeareaInfo: text,
    streetInfo: text,
    realnessTag: v.literal(false),
    coordinateX: text,
    coordinateY: text,
  }),
  '/address/createdetail': sets<{ addressId: Id }, 'addressId'>()({ id: v.nullable(v.literal(-1)), ...address }),
  '/address/updatedetail': sets<{ id: Id }, 'id'>()({ id, ...address }),
}
