/*
 * Takes an institution's code from a field, limits it to 20 characters and sends it as an
 * application. The screen closes after success; an error leaves it open with the code.
 */
import { ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { focus } from '@/component/fields/focus'
import { applyByCode } from '@/service/session/institutions'

const longestCode = 20

/** Asks an institution, by its code, to take the teacher on. */
export function AddorgCtrl() {
  const { finish } = useScreen('TU672addorg')
  const code = ref('')
  const isTooLong = ref(false)

  async function checkLength(typed: string) {
    if (typed.length <= longestCode || isTooLong.value) return
    // Doubles as a lock: while the message is open, further input does not raise another one or
    // reach the cut below.
    isTooLong.value = true
    await showAlert('输入长度过长')
    code.value = typed.slice(0, longestCode)
    isTooLong.value = false
    await focus('orgCode')
  }

  async function send() {
    if (!code.value) return showAlert('请输入机构代码')
    await applyByCode(code.value)
    await finish()
  }

  // Lets a code be pasted with its label: "代码 8800 0002" gives "88000002".
  return { code, isTooLong, digitsOf: (typed: string) => typed.replace(/\D/g, ''), checkLength, send, finish }
}
