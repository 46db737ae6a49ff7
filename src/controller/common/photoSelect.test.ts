/*
 * Runs the picker against a library of five pictures, "a" to "e", in which listing, reading and
 * storing each fail at a chosen point. The marks in the grid show the order of selection, and the
 * answer shows which pictures came through.
 */
import { expect, test, vi } from 'vitest'
import { toast } from '@/app/prompts'
import * as album from '@/plugins/album'
import * as library from '@/plugins/photoLibrary'
import * as upload from '@/service/media/upload'
import { openApp } from '../../../test/app/openApp'

const items = [...'abcde'].map((id) => ({ id, thumbnailURL: `/${id}`, photoURL: `/${id}`, width: 8, height: 6 }))
const marks = () => [...document.querySelectorAll<HTMLElement>('.cell .select-mark')]

/** The library wants the permission first; "b" can't be read, and "c" can't be stored. */
async function openPicker(limitNum: number) {
  const app = await openApp('blank', { as: 'teaching' })
  vi.spyOn(album, 'requestAccess').mockResolvedValue()
  // The rejection's message starts with "Permission", which makes the controller ask for access
  // and list again: first "a" and "b", then the other three.
  vi.spyOn(library, 'listChunk')
    .mockRejectedValueOnce(new Error('Permission Denial'))
    .mockResolvedValueOnce({ items: items.slice(0, 2), isLastChunk: false })
    .mockResolvedValueOnce({ items: items.slice(2), isLastChunk: true })
  // A photo's content is its own id here, so the upload below can tell which one to refuse.
  vi.spyOn(library, 'readPhoto').mockImplementation(async ({ id }) => (id === 'b' ? Promise.reject(new Error()) : id))
  vi.spyOn(upload, 'upLoadImg').mockImplementation(async (photo) => {
    if (photo === 'c') throw new Error()
    return photo ? { imgUrl: photo, imgOriginUrl: `origin/${photo}` } : undefined
  })
  return { app, asked: await app.ask('photoSelect', { limitNum }) }
}

test('the selection is numbered and limited, and what could not be read or stored is counted', async () => {
  const { app, asked } = await openPicker(3)
  // The fourth click goes beyond the limit of three and brings the alert.
  for (const index of [0, 1, 2, 3]) marks()[index].click()
  await expect.poll(app.text).toContain('你最多只能选择3张照片')
  await app.tap('确定')
  // Dropping "a" moves "b" and "c" up to 1 and 2, and "e" becomes 3.
  for (const index of [0, 4]) marks()[index].click()
  await expect.poll(() => marks().map((mark) => mark.textContent.trim())).toEqual(['', '1', '2', '', '3'])
  await app.tap('确认(3)')
  // Three were selected and one was stored, so 3 - 1 = 2 are reported.
  expect(toast.middle).toBe('有2图片上传失败！')
  expect(asked.answer).toEqual([{ imgUrl: 'e', imgOriginUrl: 'origin/e' }])
})

// With a limit of 0 the shown picture can't be selected, so there is nothing to send and no
// answer.
test.each([
  [1, [{ imgUrl: 'd', imgOriginUrl: 'origin/d' }]],
  [0, undefined],
])('the preview sends the picture on show, within a limit of %i', async (limit, answer) => {
  const { app, asked } = await openPicker(limit)
  document.querySelectorAll<HTMLElement>('.photo')[3].click()
  const confirm = () => document.querySelector<HTMLElement>('.image-viewer .confirm')
  await expect.poll(confirm).toBeTruthy()
  confirm()!.click()
  if (!answer) {
    await expect.poll(app.text).toContain('你最多只能选择0张照片')
    await app.tap('确定')
  }
  await expect.poll(() => asked.answer).toEqual(answer)
})
