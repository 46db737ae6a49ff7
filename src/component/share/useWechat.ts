import { ref } from 'vue'
import { Alert } from '@/app/prompts'
import { isInstalled } from '@/plugins/wechat'

/** Whether WeChat is on the phone, for a screen that offers "分享" only then. */
export function useWechat() {
  const isWx = ref(false)
  isInstalled().then(
    (installed) => {
      isWx.value = installed
    },
    (reason) => Alert(`Failed: ${reason?.message ?? reason}`),
  )
  return isWx
}
