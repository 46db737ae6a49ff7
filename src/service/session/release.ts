import { reqGet } from '@/service/remote/requests'

/** In the storage that lasts for one run: an update was installed, and the home tab has yet to tell what is new. */
export const updateMark = 'hasupdatathistime'

/** The stamp in a manifest, such as "2025.03.26-09.38.01"; without an address, that of the running content. */
export async function readRelease(manifest = 'chcp.json'): Promise<string | undefined> {
  const answer = await reqGet<{ release?: string } | null>(manifest)
  return answer ? answer.data?.release : undefined
}
