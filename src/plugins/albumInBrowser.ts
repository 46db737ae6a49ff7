/** Downloads the file anew: the copy of a picture of another host that the page has shown can't be read. */
async function save({ source }: { source: string }) {
  const response = await fetch(source, { cache: 'reload' })
  if (!response.ok) throw new Error(`下载失败（${response.status}）`)
  const file = await response.blob()
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  const name = source.startsWith('data:') ? '' : new URL(source, document.baseURI).pathname.split('/').pop()
  link.download = name || `图片.${file.type.split('/')[1] ?? 'jpeg'}`
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

export { save as savePicture, save as saveVideo }
export async function requestAccess() {}
