import type { MediaItem } from '@/records/mediaItem'
import { getLogin } from '@/service/remote/environment'
import { change, LostReply } from '@/service/remote/requests'

/** Sees to it that an editor leaves no files in the storage that its record doesn't hold. */
export function useUploads() {
  const files = new Map<string, MediaItem>()

  /** Notes files that could be left over, such as each that is uploaded. */
  function add(medias: readonly MediaItem[]) {
    for (const media of medias) files.set(String(media.mediaId), media)
  }

  /**
   * Deletes the noted files but those that the stored record holds: after a save, or when changes are given up. None
   * stays noted, for the service can give a stored file another id.
   */
  function settle(kept: readonly MediaItem[]) {
    for (const { mediaId } of kept) files.delete(String(mediaId))
    const medias = [...files.values()]
    files.clear()
    if (!medias.length) return
    // If this fails, a file too many stays in the storage: the user can't do anything about that.
    change('/file/delete', { medias, orgId: getLogin.orgId }, { quiet: true }).catch(() => {})
  }

  /**
   * Awaits the saving of a record with the files `kept`, in place of those that it `held`. When its reply is lost any file
   * may be in use, so all stay.
   */
  async function save(request: Promise<unknown>, kept: readonly MediaItem[], held: readonly MediaItem[] = []) {
    try {
      await request
    } catch (error) {
      if (error instanceof LostReply) files.clear()
      throw error
    }
    add(held)
    settle(kept)
  }

  return { add, settle, save }
}
