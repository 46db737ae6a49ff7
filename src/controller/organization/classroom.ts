/*
 * Loads the venues, lets the user delete some and change their order, and decides whether the
 * guide is shown. Ticks refer to the deletable part of the loaded list, so they are brought into
 * line after a load and cleared on leaving.
 */
import { computed, onDeactivated, ref, watch } from 'vue'
import { mark } from '@/app/marks'
import { useOverlay } from '@/app/overlays'
import { shortToast } from '@/app/prompts'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ClassroomRow } from '@/records/classroomInfo'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

const guideKey = 'hasShowGuide'
const idsOf = (venues: ClassroomRow[]) => venues.map(({ orgClassroomId }) => orgClassroomId)

/** The institution's venues, in the order that the week schedule shows them in. */
export function OrganizationCtrl() {
  const { orgId } = getLogin
  const {
    value: venues,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const reply = await req('/classroom/getappointdateorgclassroomwithclasses', { orgId, page: '1', num: '5000' })
      // `indexInit` records the place in the reply and stays with the venue when the list is
      // reordered.
      return reply.classroomWithClassesList.map((venue, indexInit) => ({ ...venue, indexInit }))
    },
    { onEveryEntry: true },
  )

  const deletable = computed(() => venues.value?.filter(({ isDelete }) => isDelete))
  const ticks = useTicks(() => deletable.value, 'orgClassroomId')
  // A load can remove venues or make them undeletable, and their ticks must not outlast that.
  watch(deletable, ticks.keepOnly)
  onDeactivated(ticks.clear)

  async function deleteTicked() {
    const id = idsOf(ticks.rows)
    if (!id.length) return
    await change('/classroom/delete', { id })
    // Loading comes before the toast, so the message appears over a list that is already up to
    // date.
    await load()
    shortToast('删除成功')
  }

  /** The new order stands at once. When it isn't taken, the stored one is loaded again. */
  async function sort(sorted: NonNullable<typeof venues.value>) {
    venues.value = sorted
    const order = { orgId, list: idsOf(sorted) }
    await change('/classroom/sortClassrommList', order, { quiet: true })
  }

  // Read before `mark` notes the key; in the reverse order the guide would not show even at the
  // first visit.
  const showsGuide = ref(localStorage.getItem(guideKey) === null)
  mark(guideKey)
  useOverlay(showsGuide)

  return { venues, hasFailed, load, ticks, deleteTicked, sort, showsGuide }
}
