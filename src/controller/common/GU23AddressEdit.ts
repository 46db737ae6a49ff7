/*
 * Fills an address form either from the service or from the phone's position, and hands the saved
 * result to the screen that asked for it. `load` runs `readStored` or `locate`, the sheets then
 * change the reactive `address`, and `save` goes through `store` before it answers. `ownId`
 * decides between updating and creating, and `stored` is the state against which later entries are
 * told from a colleague's changes.
 */
import { computed, onScopeDispose, reactive } from 'vue'
import { back, useScreen } from '@/app/history'
import { Alert, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import { isNull } from '@/app/values'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseRegion } from '@/component/sheets/chooseRegion'
import { editText } from '@/component/sheets/editText'
import { currentPosition, type Position } from '@/plugins/position'
import type { AddressDetail } from '@/records/address'
import type { Id } from '@/records/id'
import { change, req, reqGet } from '@/service/remote/requests'
import { withEdits } from '@/service/values/withEdits'

interface Geocoding {
  result?: { address_component: { province: string; city: string; district: string; street_number: string } }
}

/** Where the addresses of the service name no city, or no district. */
const citiesWithoutProvince = ['北京市', '天津市', '上海市', '重庆市']
const citiesWithoutDistricts = ['东莞市', '中山市', '儋州市', '嘉峪关市']
/**
 * Sent in place of a missing city or district, and left out of `region` and the full address.
 */
const none = '-'

/**
 * Turns a position into form fields. For 东莞市 the area becomes `-` whatever district the map gives.
 * A reply without a place yields an empty object, which leaves the form as it is when assigned.
 */
async function findRegion({ latitude, longitude }: Position): Promise<Partial<AddressDetail>> {
  const query = new URLSearchParams({ location: `${latitude},${longitude}`, key: settings.mapKey, get_poi: '1' })
  const reply = (await reqGet<Geocoding>(`${settings.mapHost}/ws/geocoder/v1/?${query}`)) || undefined
  const place = reply?.data?.result?.address_component
  if (!place) return {}
  return {
    province: place.province,
    city: citiesWithoutProvince.includes(place.city) ? none : place.city,
    area: citiesWithoutDistricts.includes(place.city) ? none : place.district,
    lifeareaName: place.street_number,
  }
}

/** Edits the address that it is opened with, or enters a new one that starts from the phone's position. */
export function GU23AddressEditCtrl() {
  const { inputs, answer } = useScreen('GU23AddressEdit')
  const { addressId, addressName, isForeign } = inputs
  // Both a null id and -1 stand for a new address; they differ only in the id that `store` sends.
  const isStored = !isNull(addressId) && Number(addressId) !== -1
  /** The address to change; none while a new one has yet to be stored. */
  let ownId = isStored && !isForeign ? addressId : undefined
  /** As it was last read or stored. */
  let stored: AddressDetail
  const address = reactive<AddressDetail>({
    province: '',
    city: '',
    area: '',
    districtId: null,
    lifeareaId: null,
    lifeareaName: addressName ?? '',
    lifeareaInfo: '',
    streetInfo: '',
  })
  // 北京市, `-`, 海淀区 gives two names, 北京市 and 海淀区.
  const region = computed(() => [address.province, address.city, address.area].filter((name) => name && name !== none))

  /** The position comes late at times: it must not overwrite what was entered meanwhile, nor speak up elsewhere. */
  let isLocating = true
  const stopLocating = () => {
    isLocating = false
  }
  onScopeDispose(stopLocating)

  const {
    value: isReady,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      // `isStored` rules out a null id, hence the assertion. The data goes into `address`; the
      // loaded value is just a flag.
      await (isStored ? readStored(addressId!) : locate())
      return true
    },
    { fillsForm: true },
  )

  /** Takes over what is stored; what was entered stays. */
  async function readStored(id: Id) {
    const addressDetail = (await req('/address/getdetail', { id }))?.addressDetail
    // On the first read there is no earlier state, so the form as it stands is the basis and
    // nothing in it counts as an edit. Later reads compare with what was last read or stored.
    const opened = stored ?? { ...address }
    stored = { ...address }
    for (const field of Object.keys(address) as (keyof AddressDetail)[]) {
      // Missing values become null for ids and empty text for the rest, the same shape as the form
      // starts with.
      Object.assign(stored, { [field]: addressDetail?.[field] || (field.endsWith('Id') ? null : '') })
    }
    Object.assign(address, withEdits({ opened, edited: address, stored }, ['province', 'city', 'area']))
  }

  async function locate() {
    try {
      const found = await findRegion(await currentPosition(600_000))
      // Checked after both waits, since the user may choose an area or leave during either of
      // them.
      if (isLocating) Object.assign(address, found)
    } catch (error) {
      const { code = '', message } = error as GeolocationPositionError
      if (isLocating) await Alert(`code: ${code}\nmessage: ${message}\n`)
    }
  }

  async function chooseArea() {
    const chosen = await chooseRegion([address.province, address.city, address.area])
    // Closing the sheet without a choice leaves the search for the position running.
    if (!chosen) return
    stopLocating()
    const [province, city, area] = chosen
    Object.assign(address, { province, city, area })
  }

  async function editDetail() {
    const text = await editText({ title: '社区', value: address.lifeareaName })
    // Only undefined means cancelled; an empty text is taken over, and `save` refuses it later.
    if (text === undefined) return
    stopLocating()
    address.lifeareaName = text
  }

  async function store(): Promise<Id> {
    // Fetches the newest record first, so that the full set of fields sent below carries changes
    // made by others. If the read throws, nothing is written.
    if (ownId) await readStored(ownId)
    const fields = { ...address, realnessTag: true, coordinateX: '', coordinateY: '' } as const
    if (ownId) {
      ownId = (await change('/address/updatedetail', { ...fields, id: ownId })).id
    } else {
      // A foreign address with id 12, say, is created with null, so its own record is not touched.
      const id = Number(addressId) === -1 ? -1 : null
      // Remembering the new id makes another save from this screen an update instead of a second
      // address.
      ownId = (await change('/address/createdetail', { ...fields, id })).addressId
    }
    stored = { ...address }
    return ownId
  }

  async function save() {
    if (!address.lifeareaName) return showAlert('请填写详细地址')
    const addressId = await store()
    // 关山大道 1 号 and 3 栋 become 关山大道 1 号3 栋, with the region put in front for the full address.
    const addressName = address.lifeareaName + address.lifeareaInfo
    const fullAddress = region.value.join('') + addressName
    await answer({ addressId, addressName, fullAddress, province: address.province })
  }

  return { address, region, isReady, hasFailed, load, chooseArea, editDetail, save, cancel: back }
}
