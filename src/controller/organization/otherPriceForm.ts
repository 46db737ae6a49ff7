import { shortToast, showAlert } from '@/app/prompts'
import type { OtherFeeType } from '@/records/otherPrice'
import { checkMoney } from '@/service/fees/money'

export interface OtherPriceForm {
  type: OtherFeeType | ''
  name: string
  price: string
  remark?: string
}

/** Checks the form and has it stored, with its type; `store` gives false when it couldn't be. */
export async function saveOtherPrice(form: OtherPriceForm, store: (type: OtherFeeType) => Promise<unknown>) {
  if (!form.type) return showAlert('请选择收费类型')
  if (!form.name.trim()) return showAlert('请填写名称')
  const problem = form.price ? checkMoney(form, { price: '收费项价格' }) : '请填写价格'
  if (problem) return showAlert(problem)
  if ((await store(form.type)) !== false) shortToast('保存成功')
}
