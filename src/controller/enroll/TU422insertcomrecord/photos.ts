/*
 * Keeps the photos of an intent form between none and three, adding from camera or album and
 * taking out by tapping. The list itself is `form.photos`, so what is picked here goes out with
 * the form on saving.
 */
import { computed, reactive, ref } from 'vue'
import { ask } from '@/app/history'
import { takeOut } from '@/app/overlays'
import { cameraOrAlbum } from '@/component/media/pickPhoto'
import { viewOriginals } from '@/component/media/viewers'
import { takePhoto } from '@/plugins/camera'
import { upLoadImg } from '@/service/media/upload'
import type { IntentForm } from './form'

const most = 3

export function usePhotos(form: IntentForm) {
  const isRemoving = ref(false)
  const room = computed(() => most - form.photos.length)

  async function showPicOp() {
    const picked = await cameraOrAlbum<{ imgUrl: string }>('添加图片', {
      camera: async () => upLoadImg(await takePhoto({ quality: 100, targetWidth: 1000, targetHeight: 1000 })),
      // The album gets the room that is left: with two photos in the form it may return one.
      album: () => ask('photoSelect', { formUrl: 'TU422insertcomrecord', limitNum: room.value, isClip: false }),
      albumText: '从相册选择',
    })
    if (!picked) return
    form.photos.push(...picked.photos.map(({ imgUrl }) => imgUrl))
    isRemoving.value = false
  }

  async function choose(index: number) {
    // The same tap views or removes, depending on the mode; removal ends by itself with the last
    // photo.
    if (!isRemoving.value) return viewOriginals(form.photos, index)
    takeOut(form.photos, index)
    isRemoving.value = form.photos.length > 0
  }

  return reactive({ isRemoving, room, showPicOp, choose })
}
