/*
 * Takes an uploaded form with one picture, keeps the picture twice in the in-memory object storage
 * and answers with the address of the copy to show. The handler matches one exact URL and gives
 * the storing step to the service's carryOut, which supplies its context.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'
import { type Context, Refused } from './context'
import { readBody, send, ticketOf } from './http'
import { clipSuffix } from './mediaItem'
import { newKey, objectPath, objectStorage } from './objects'
import type { Service } from './service'
import { processPicture } from './storage'

async function store(request: IncomingMessage, { user, now }: Context) {
  const headers = { 'content-type': request.headers['content-type']! }
  // The fetch API's Response does the form parsing. It needs the original content-type header,
  // because the boundary between the parts is named there.
  const form = await new Response(new Uint8Array(await readBody(request)), { headers }).formData()
  const file = form.get('file')
  if (!(file instanceof File)) throw new Refused('请选择文件')
  const clipData = form.get('clipData')
  const body = Buffer.from(await file.arrayBuffer())
  // For x "10", y "20", size "300" and sizeY "200" the command is "imageMogr2/cut/300x200x10x20".
  // Without clipData both stored objects share one buffer.
  const shown = clipData ? await processPicture(body, `imageMogr2/${clipSuffix(JSON.parse(String(clipData)))}`) : body
  const key = newKey(now, user.id, '', /\.(\w+)$/.exec(file.name)?.[1] ?? 'jpg')
  // The greedy first group runs to the last slash, so "a/b/c.jpg" splits into "a/b/" and "c.jpg".
  const [, folder, name] = /^(.*\/)(.*)$/.exec(key)!
  objectStorage.objects.set(key, { body: shown, type: 'image/jpeg' })
  objectStorage.objects.set(`${folder}origin/${name}`, { body, type: 'image/jpeg' })
  return { fileUploadKeyAndValueList: [{ key: file.name, value: objectPath + key }] }
}

/** The older upload: one form with the file, answered with the picture's address; the whole picture lies in "origin". */
export function serveFormUpload(service: Service, base: string) {
  return async (request: IncomingMessage, response: ServerResponse, next: () => void) => {
    if (request.url !== `${base}/file/upload`) return next()
    send(
      request,
      response,
      await service.carryOut('/file/upload', ticketOf(request), (context) => store(request, context)),
    )
  }
}
