import type { CameraPlugin } from '@capacitor/camera'

type PhotoOptions = Omit<Parameters<CameraPlugin['takePhoto']>[0], 'encodingType'>

/** Takes one photo with the phone's own camera; resolves with its local address, or with nothing when there is none. */
export async function takePhoto(options: PhotoOptions): Promise<string | undefined> {
  const { Camera, EncodingType } = await import('@capacitor/camera')
  const photo = { ...options, editable: 'no', encodingType: EncodingType.JPEG, webUseInput: true } as const
  return Camera.takePhoto(photo).then(
    ({ uri, webPath }) => uri ?? webPath,
    () => undefined,
  )
}
