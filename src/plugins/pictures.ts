export interface Size {
  width: number
  height: number
}

export interface Frame extends Size {
  left: number
  top: number
}

/**
 * The size to scale a picture to: fitted into the wanted one, where a side of 0 is free. Pictures are made smaller,
 * never larger, unless exactly the wanted size is asked for.
 */
export function scaledSize(picture: Size, wanted: Size, isExact = false): Size {
  if (isExact && wanted.width && wanted.height) return wanted
  const scale = Math.min(
    1,
    (wanted.width || Number.POSITIVE_INFINITY) / picture.width,
    (wanted.height || Number.POSITIVE_INFINITY) / picture.height,
  )
  return { width: Math.round(picture.width * scale), height: Math.round(picture.height * scale) }
}

interface Output extends Size {
  isExactlyOutput?: boolean
  /** 100 is the best. */
  quality: number
}

/** Cuts a frame out of a picture and scales it; one that needs neither stays as it is. */
export async function processPicture(file: File, frame: Frame | undefined, output: Output): Promise<File> {
  const picture = await createImageBitmap(file).catch(() => {
    throw new Error('图片无法读取，请换一张')
  })
  const { left, top, width, height } = frame ?? { left: 0, top: 0, width: picture.width, height: picture.height }
  const size = scaledSize({ width, height }, output, output.isExactlyOutput)
  if (size.width === picture.width && size.height === picture.height) return file
  const canvas = document.createElement('canvas')
  Object.assign(canvas, size)
  canvas.getContext('2d')!.drawImage(picture, left, top, width, height, 0, 0, size.width, size.height)
  const type = file.type === 'image/png' ? file.type : 'image/jpeg'
  const drawn = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, output.quality / 100))
  if (!drawn) throw new Error('图片处理失败')
  return new File([drawn], file.name.replace(/(\.\w+)?$/, type === 'image/png' ? '.png' : '.jpg'), { type })
}

export const toDataUrl = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
