import { ref } from 'vue'
import { chooseOption } from '@/component/sheets/chooseOption'
import { takePhoto } from '@/plugins/camera'
import { imagePicker } from '@/plugins/imagePicker'
import { upLoadImg } from '@/service/media/upload'

const size = 1000

/** Uploads the picture of a certificate. The service has no record that it could be attached to. */
export function teacherCertificationController() {
  const urls = ref<string[]>([])

  async function add() {
    const source = await chooseOption('添加图片', ['拍照', '从相册选择'])
    if (!source) return
    const address =
      source === '拍照'
        ? await takePhoto({ quality: 100, targetWidth: size, targetHeight: size })
        : (await imagePicker.getPictures({ maximumImagesCount: 1, width: size, height: size, quality: 100 }))[0]
    const uploaded = await upLoadImg(address)
    if (uploaded) urls.value = [uploaded.imgUrl]
  }

  return { urls, add }
}
