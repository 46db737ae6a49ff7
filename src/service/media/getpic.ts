import { Capacitor } from '@capacitor/core'
import { takePhoto } from '@/plugins/camera'
import { imagePicker } from '@/plugins/imagePicker'

/** Local addresses of single small pictures; the screens' usual way is to capture and upload in one. */
export const getpic = {
  /** Takes a photo, and shows it in the picture element that is given. */
  async getImage(element?: HTMLImageElement): Promise<string | undefined> {
    const address = await takePhoto({ quality: 50, targetWidth: 1000, targetHeight: 1000, correctOrientation: true })
    if (address && element) element.src = address
    return address
  },

  /** Lets the user pick one picture; the list is empty when none was picked. */
  async getPic(): Promise<string[]> {
    const files = await imagePicker.getPictures({ maximumImagesCount: 1, width: 800, height: 800, quality: 80 })
    return files.map((file) => Capacitor.convertFileSrc(file))
  },
}
