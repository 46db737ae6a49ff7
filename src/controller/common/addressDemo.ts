/** Two demonstrations: one creates an address, the other shows its id. */

import { onActivated, reactive, ref } from 'vue'
import { whileLoading } from '@/app/busy'
import { useScreen } from '@/app/history'
import type { Region } from '@/component/sheets/chooseRegion'
import type { Id } from '@/records/id'
import { change, req } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'

/**
 * One slot shared by both controllers: `save` puts the new id in, and the other page takes it out
 * when it is shown.
 */
const userCache = runState(() => ({ adinfo: undefined as { addressId: Id } | undefined }))
const samplePlace = { lifeareaId: '111', realnessTag: false, coordinateX: '133.5', coordinateY: '6.7' } as const

export function dataModificationCtrl() {
  const { finish } = useScreen('dataModification')
  const region = ref<Region>(['湖北省', '武汉市', '洪山区'])
  const form = reactive({ streetInfo: '', lifeareaName: '', lifeareaInfo: '' })

  async function save() {
    await whileLoading('查询地址', async () => {
      // The service wants the district's id, so it is looked up by the third name of the region,
      // 洪山区 at the start. If this or the creation throws, the slot stays unchanged and the page is
      // not finished.
      const { areaAdmin } = await req('/areaadmin/getbyname', { name: region.value[2] })
      const sent = { districtId: areaAdmin.id, ...samplePlace, ...form }
      const { address } = await change('/address/create', sent)
      userCache.adinfo = { addressId: address.id }
    })
    await finish()
  }
  return { region, form, save }
}

export function inputdemoCtrl() {
  const adinfo = ref(userCache.adinfo)
  onActivated(() => {
    // An id is taken from the slot once. When the page is shown again with an empty slot, it keeps
    // the id it already had.
    adinfo.value = userCache.adinfo ?? adinfo.value
    userCache.adinfo = undefined
  })
  return { adinfo, get: () => console.info(adinfo.value) }
}
