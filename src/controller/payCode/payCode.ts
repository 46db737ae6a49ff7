/*
 * Makes the payment code for the details in `kept` and turns its id into a link. `prepare` asks
 * for the institution's switch first, then reuses the kept id or creates a code. Where an amount
 * is required but missing it creates nothing, and the watcher opens the form instead. A changed
 * form goes through `startCode`, so details and id are replaced together.
 */
import { computed, watch } from 'vue'
import { ask, back } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import type { CodeData } from '@/records/onlinePayment'
import { conf, getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { runState } from '@/service/session/runState'
import { teacherinfo } from '@/service/session/user'

/** The code stays for the next entry, unless the screen is left by its arrow. */
const kept = runState(() => ({ codeData: undefined as CodeData | undefined, payCodeId: '' as Id }))

/**
 * An id belongs to one set of details. Clearing it here makes the next `prepare` create a code
 * instead of reusing the old one.
 */
function startCode(codeData?: CodeData) {
  Object.assign(kept, { codeData, payCodeId: '' })
}

const withoutAmount = (): CodeData => ({
  money: '',
  liuShuiType: '学费',
  teachId: getLogin.orgTeacherId,
  teachName: getLogin.orgTeacherAliasname,
  teachIco: teacherinfo.teachIco,
  remarks: '',
  enrollId: '',
  stuName: '',
})

async function createPayCode({ money, teachId, liuShuiType, remarks, enrollId }: CodeData) {
  const code = {
    orgId: getLogin.orgId,
    liuShuiType,
    money: money || undefined,
    salesmenId: teachId || undefined,
    remarks: remarks || undefined,
    enrollId: enrollId || undefined,
  }
  return (await change('/receiveCode/createPayCode', code)).id
}

/** The QR code by which a parent pays. It is never shown beside another amount than its own. */
export function payCodeCtrl() {
  const codeData = computed(() => kept.codeData ?? withoutAmount())

  const { value: entry, hasFailed, load } = useLoaded(prepare, { onEveryEntry: true })
  watch(entry, (loaded) => loaded?.needsAmount && setAmount())

  async function prepare() {
    // Held for the comparison below: the computed hands out the same object until its sources
    // change.
    const shown = codeData.value
    const { result: allowsAnyAmount } = await req('/receiveCode/getPayCodeSwitch', { orgId: getLogin.orgId })
    if (!allowsAnyAmount && !shown.money) return { needsAmount: true }
    const payCodeId = kept.payCodeId || (await createPayCode(shown))
    // If the details were replaced while the requests ran, the new id belongs to the old amount
    // and is dropped. Storing it would link the new amount to the wrong code.
    if (shown === codeData.value) kept.payCodeId = payCodeId
    return { needsAmount: false }
  }

  async function setAmount() {
    const changed = await ask('payCodeInfo', { codeData: codeData.value })
    if (changed) startCode(changed)
  }

  function leave() {
    back()
    startCode()
  }

  return {
    isManager: getRole(['boss_tag', 'ceo_tag']),
    codeData,
    link: computed(() =>
      kept.payCodeId ? `${conf.shareLink}src/pc2/groupBuy/payCode.html?payCodeId=${kept.payCodeId}` : '',
    ),
    hasFailed,
    load,
    setAmount,
    leave,
  }
}
