import { chooseOption } from '@/component/sheets/chooseOption'
import { selPhoto, shotPhoto } from '@/service/media/media'
import { chooseAvatar } from './chooseAvatar'

/** Lets the user take a portrait, or choose a ready-made one or a photo; resolves with its address, if one came. */
export async function pickPortrait(whose: '学员' | '家长' | '老师'): Promise<string | undefined> {
  const square = { cutType: 0, cutWidth: 1, cutHeigth: 1 } as const
  const readyMade = whose === '老师' ? undefined : whose
  const sources = ['拍照', ...(readyMade ? ['从系统头像选择'] : []), '从本地相册选择']
  switch (await chooseOption(`${whose}头像`, sources)) {
    case '拍照':
      return (await shotPhoto(square))?.url
    case '从系统头像选择':
      return readyMade && chooseAvatar(readyMade)
    case '从本地相册选择':
      return (await selPhoto({ ...square, maximumImagesCount: 1, width: 800, height: 800 }))?.[0]?.url
  }
}
