import { showOver } from '@/app/overlays'
import { config } from '@/service/reference/config'
import AvatarSheet from './AvatarSheet.vue'

/** Lets the user choose a ready-made portrait; resolves with its address, or nothing on "取消". */
export const chooseAvatar = (whose: '学员' | '家长') =>
  showOver<string>(AvatarSheet, { whose, avatars: whose === '学员' ? config.stuHeadIco : config.parentHeadIco })
