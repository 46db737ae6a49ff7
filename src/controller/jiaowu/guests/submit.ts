import { checkAlert, shortToast } from '@/app/prompts'
import { failsAs } from '@/service/remote/failsAs'

/** Asks, sends and ends the wizard; after a failure it stays at its last step with all that was chosen. */
export async function submit(
  kind: '补课' | '调课' | '加课',
  send: () => Promise<unknown>,
  finish: () => Promise<void>,
) {
  if ((await checkAlert(`提交后，您可以在大课表和课中考勤看到该${kind}课时，确认提交吗？`)) !== '确定') return
  await failsAs('提交失败', send())
  shortToast('操作成功！')
  await finish()
}
