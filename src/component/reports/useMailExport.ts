import { reactive } from 'vue'
import type { ParamsOf } from '#contracts/index'
import { showOver } from '@/app/overlays'
import { confirmAlert, shortToast, showAlert } from '@/app/prompts'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { isMail } from '@/service/text/textHelpers'
import ExportMail from './ExportMail.vue'

type WithoutRecipient<Params> = Params extends unknown ? Omit<Params, 'orgId' | 'mail' | 'isRecordMail'> : never

/** The kind of a report, with the filters that this kind takes. */
export type Report = WithoutRecipient<ParamsOf<'/admin/export'>>

export interface Recipient {
  mail: string
  isRecordMail: boolean
}

/** Gives the means to ask for an address and have a file mailed to it. `isRecordMail` is how the tick "记住邮箱" starts. */
export function useMailDialog(mailTo: (recipient: Recipient) => Promise<unknown>, { isRecordMail = true } = {}) {
  /** Stays as it was entered while the screen lives. */
  const recipient = reactive<Recipient>({ mail: getLogin.mail, isRecordMail })

  /** True when the service has taken it. */
  async function send(): Promise<boolean> {
    const mail = recipient.mail.trim()
    if (!isMail(mail)) {
      await showAlert(mail ? '邮箱地址不正确！' : '请先输入邮箱地址！')
      return false
    }
    if (!(await confirmAlert('请仔细核对邮箱地址，文件一旦发送，不可撤回！'))) return false
    const { isRecordMail } = recipient
    await mailTo({ mail, isRecordMail })
    if (isRecordMail) getLogin.mail = mail
    shortToast('已经发到您的邮箱。如果收件箱没有，可在垃圾邮箱中查找')
    return true
  }

  return async () => {
    await showOver(ExportMail, { recipient, send })
  }
}

/** Gives what a report's "导出" does: has the service mail the report as it is filtered then. */
export const useMailExport = (report: () => Report, options?: { isRecordMail?: boolean }) =>
  useMailDialog((recipient) => change('/admin/export', { ...report(), orgId: getLogin.orgId, ...recipient }), options)
