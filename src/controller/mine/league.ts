/*
 * Shows the brands for one institution and applies to join one of them. orgId starts with the
 * institution of the sign-in and is changed only by select; the load reads it and fetches the
 * brands together with the user's right there. choose decides from both whether the dialog opens,
 * and apply sends the request and loads again.
 */
import { computed, ref } from 'vue'
import { useOverlay } from '@/app/overlays'
import { prompt, shortToast } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import type { Brand } from '@/records/institution'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { loadInstitutions, orgInfoList, ownPlaceIn } from '@/service/session/institutions'
import { isSame } from '@/service/text/listHelpers'

/**
 * Without a place in the institution the answer is false and no grant is asked for; otherwise
 * either of the two tags is enough.
 */
async function isHeadmasterOf(orgId: Id): Promise<boolean> {
  const orgTeacherId = await ownPlaceIn(orgId)
  if (!orgTeacherId) return false
  const { grant } = await req('/grant/getbyorgteacherid', { orgTeacherId })
  return !!(grant?.boss_tag || grant?.ceo_tag)
}

const remind = (text: string, button: string) => prompt({ title: '温馨提示', text, buttons: [button] })

/** The brands that one of the user's institutions can join; choosing the institution here switches nothing. */
export function LeagueCtrl() {
  const orgId = ref<Id>(getLogin.orgId)
  useLoaded(loadInstitutions)
  // Until the list has arrived, or if the institution isn't in it, the sign-in stands in.
  const org = computed(() => orgInfoList.value.find((each) => isSame(each.orgId, orgId.value)) ?? getLogin)

  const { value, hasFailed, load } = useLoaded(async () => {
    const asked = orgId.value
    // Both requests carry the same id, so the brands and the right belong together; if one fails,
    // the whole load does.
    const [{ brandList }, isHeadmaster] = await Promise.all([
      req('/headquarters/getBrandList', { orgId: asked }),
      isHeadmasterOf(asked),
    ])
    return { brands: brandList ?? [], isHeadmaster }
  })

  const isPanelOpen = ref(false)
  useOverlay(isPanelOpen)

  function select(chosen: Id) {
    orgId.value = chosen
    // The brands of the one before are no longer to be tapped, even if the load fails.
    value.value = undefined
    return load()
  }

  // Kept apart from isApplying, so the brand remains set after the dialog has closed.
  const appliedFor = ref<Brand>()
  const isApplying = ref(false)

  function choose(brand: Brand) {
    // The right is checked before the state of the brand, so without it that is the only reminder.
    // The value is there, because the tapped brand comes from it.
    if (!value.value!.isHeadmaster) return remind('您尚无校长权限，不可操作', '确定')
    if (brand.state === '已加入') return remind('您已经加入该品牌', '我知道了')
    if (brand.state === '已申请') return remind('您已提出申请，请耐心等待品牌审核或联系品牌总部', '我知道了')
    appliedFor.value = brand
    isApplying.value = true
  }

  async function apply(brand: Brand) {
    await change('/headquarters/joinBrand', { orgId: orgId.value, brandId: brand.id })
    // Reached only when the service has accepted; a refusal leaves the dialog open for another
    // try.
    isApplying.value = false
    // Loaded before the toast, so that the brand already shows its new state when success is told.
    await load()
    shortToast('申请成功')
  }

  return {
    orgInfoList,
    org,
    isPanelOpen,
    select,
    brands: computed(() => value.value?.brands),
    hasFailed,
    load,
    choose,
    appliedFor,
    isApplying,
    apply,
  }
}
