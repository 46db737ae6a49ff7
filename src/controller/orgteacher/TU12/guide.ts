import { computed, type Ref } from 'vue'
import { useOverlay } from '@/app/overlays'
import { getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { change, req } from '@/service/remote/requests'
import { guideSteps } from '@/service/session/guide'
import { getRole } from '@/service/session/permissions'

/** Shows those who may open any class once how that goes from here, as soon as there is a grid to point at. */
export function useGuide(hasGrid: Ref<boolean>) {
  const guide = computed({
    get: () => hasGrid.value && guideSteps.guide?.jigou === 0 && getRole(['jiaowu_all_tag']),
    set: () => setGuideStep(1).catch(tellError),
  })
  useOverlay(guide)

  async function setGuide() {
    guideSteps.guide ??= await req('/my/getGuide', { orgId: getLogin.orgId }, { quiet: true })
  }

  async function setGuideStep(jigou: number) {
    guideSteps.guide!.jigou = jigou
    guideSteps.guide = await change('/my/setGuide', { jigou }, { quiet: true })
  }

  return { guide, setGuide }
}
