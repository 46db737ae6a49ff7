import type { CameraPlugin } from '@capacitor/camera'

type PhotoOptions = Omit<Parameters<CameraPlugin['takePhoto']>[0], 'encodingType'>

/** Takes one photo with the phone's own camera; resolves with a local address that can be shown and uploaded, or with nothing. */
export async function takePhoto(options: PhotoOptions): Promise<string | undefined> {
  const { Camera, EncodingType } = await import('@capacitor/camera')
  const photo = { ...options, editable: 'no', encodingType: EncodingType.JPEG, webUseInput: true } as const
  return Camera.takePhoto(photo).then(
    ({ webPath }) => webPath,
    () => undefined,
  )
}
