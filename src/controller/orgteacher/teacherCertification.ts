import { ref } from 'vue'
import { cameraOrAlbum } from '@/component/media/pickPhoto'
import { takePhoto } from '@/plugins/camera'
import { imagePicker } from '@/plugins/imagePicker'
import { upLoadImg } from '@/service/media/upload'

const size = 1000

/** Uploads the picture of a certificate. The service has no record that it could be attached to. */
export function teacherCertificationController() {
  const urls = ref<string[]>([])

  async function add() {
    const picked = await cameraOrAlbum('添加图片', {
      camera: () => takePhoto({ quality: 100, targetWidth: size, targetHeight: size }),
      album: () => imagePicker.getPictures({ maximumImagesCount: 1, width: size, height: size, quality: 100 }),
      albumText: '从相册选择',
    })
    const uploaded = await upLoadImg(picked?.photos[0])
    if (uploaded) urls.value = [uploaded.imgUrl]
  }

  return { urls, add }
}
