import type { IncomingMessage, ServerResponse } from 'node:http'
import { Context, NotSignedIn } from './context'
import { readBody } from './http'
import { clipSuffix } from './mediaItem'
import { newKey, objectPath, objectStorage } from './objects'
import type { Service } from './service'
import { processPicture } from './storage'

async function store(service: Service, request: IncomingMessage) {
  const { user } = new Context(service, String(request.headers.ticket ?? ''))
  const headers = { 'content-type': request.headers['content-type']! }
  const form = await new Response(new Uint8Array(await readBody(request)), { headers }).formData()
  const file = form.get('file') as File
  const clipData = form.get('clipData')
  const body = Buffer.from(await file.arrayBuffer())
  const shown = clipData ? await processPicture(body, `imageMogr2/${clipSuffix(JSON.parse(String(clipData)))}`) : body
  const key = newKey(service.now(), user.id, '', /\.(\w+)$/.exec(file.name)?.[1] ?? 'jpg')
  const [, folder, name] = /^(.*\/)(.*)$/.exec(key)!
  objectStorage.objects.set(key, { body: shown, type: 'image/jpeg' })
  objectStorage.objects.set(`${folder}origin/${name}`, { body, type: 'image/jpeg' })
  return { fileUploadKeyAndValueList: [{ key: file.name, value: objectPath + key }] }
}

/** The older upload: one form with the file, answered with the picture's address; the whole picture lies in "origin". */
export function serveFormUpload(service: Service, base: string) {
  return async (request: IncomingMessage, response: ServerResponse, next: () => void) => {
    if (request.url !== `${base}/file/upload`) return next()
    const intervention = service.intervene('/file/upload')
    if (intervention === 'cut') return void request.socket.destroy()
    const answer = (status: number, body: object) => {
      response.writeHead(status, { 'content-type': 'application/json; charset=utf-8' })
      response.end(JSON.stringify(body))
    }
    if (intervention) return answer(200, { errorMsg: intervention.refuse })
    try {
      answer(200, await store(service, request))
    } catch (error) {
      if (error instanceof NotSignedIn) answer(401, { message: '登录已失效' })
      else answer(500, { message: '服务出错' })
    }
  }
}
