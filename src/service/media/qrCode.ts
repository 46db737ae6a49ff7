import { req } from '@/service/remote/requests'
import { saveImage } from './album'

/** Has the service draw the code of a link, and puts it into the phone's album. */
export const saveQrCode = async (htmLink: string) =>
  saveImage(await req('/QRCode/create', { htmLink }), '二维码已自动保存到手机相册')
