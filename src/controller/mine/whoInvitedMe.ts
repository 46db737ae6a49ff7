/*
 * Shows the institution that invited this one, or takes its code if none is recorded yet. Each
 * complete code that is typed is looked up at once, and the result waits in found until the user
 * submits it. A successful submission fills recorded, which turns the form into the display
 * without loading again.
 */
import { computed, ref, watch } from 'vue'
import { digits } from '@/app/numberKinds'
import { confirmAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Inviter } from '@/records/institution'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/**
 * The field's kind and the lookup share this length; if they differed, a full field might never be
 * looked up.
 */
const codeLength = 8
const invalid = '无效邀请码，请重新输入。'

/** Records, once and for good, which institution has invited this one. */
export function whoInvitedMeCtrl() {
  const { orgId } = getLogin
  const { value: recorded, hasFailed, load } = useLoaded(() => req('/organization/hasBeenInvited', { orgId }))
  // The reply's img decides whether there is an inviter, in the record as in the lookup below.
  const isRecorded = computed(() => !!recorded.value?.img)
  const code = ref('')
  const found = ref<Inviter>()

  watch(code, async (invitationCode) => {
    // Cleared before the request, so that a changed code can't be submitted with the institution
    // found for the previous one.
    found.value = undefined
    if (invitationCode.length !== codeLength) return
    const inviter = await req('/organization/getIfThereIsAOrg', { invitationCode })
    // The user may have typed on while the request ran; a reply to an older code is dropped.
    if (code.value !== invitationCode) return
    if (inviter?.img) found.value = inviter
    else await showAlert(invalid)
  })

  async function submit() {
    // Both are taken before the confirmation is awaited, so that what is sent and what is shown
    // afterwards belong together.
    const inviter = found.value
    const invitationCode = code.value
    if (!inviter) return showAlert(invalid)
    if (!(await confirmAlert('邀请码提交后将不可更改\n确认提交吗？'))) return
    await change('/organization/submitOrgInvite', { invitationCode, orgId })
    recorded.value = { ...inviter, invitationCode }
  }

  return {
    recorded,
    isRecorded,
    hasFailed,
    load,
    code,
    codeKind: digits(codeLength),
    inviter: computed(() => (isRecorded.value ? recorded.value : found.value)),
    submit,
  }
}
