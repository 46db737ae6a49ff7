import { checkAlert, shortToast } from '@/app/prompts'
import type { Guest } from '@/records/transfer'
import { failsAs } from '@/service/remote/failsAs'
import { withAlias } from '@/service/text/textHelpers'

/** Asks, sends and ends the wizard; after a failure it stays at its last step with all that was chosen. */
export async function submit(
  kind: '补课' | '调课' | '加课',
  chosen: { student: Guest }[],
  send: () => Promise<unknown>,
  finish: () => Promise<void>,
) {
  const names = chosen.map(({ student }) => withAlias(student.stuName, student.stuAliasname)).join('、')
  const question = `提交后，您可以在大课表和课中考勤看到该${kind}课时，确认提交吗？`
  if ((await checkAlert(names ? `${names}\n${question}` : question)) !== '确定') return
  await failsAs('提交失败', send())
  shortToast('操作成功！')
  await finish()
}
