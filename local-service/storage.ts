/*
 * Requests whose address starts with the storage path are answered here, and others go on to the
 * next handler. Reads look an object up by its path and, when the query is a picture operation,
 * pass it through sharp first. Writes have to pass a permission check, then store a whole object
 * or take one step of an upload in parts, whose state stays in `objectStorage.uploads` between
 * requests. Both ways end in an `Answer`, which `serveStorage` turns into status, headers and
 * body.
 */
import { createHash } from 'node:crypto'
import type { IncomingMessage, ServerResponse } from 'node:http'
import sharp from 'sharp'
import { drawArtwork } from './artwork'
import { readManualVideo } from './artwork/manual'
import { readBody } from './http'
import { objectPath, objectStorage, type StoredObject } from './objects'

const storagePath = '/storage/'

/** The part of the frame that lies on the picture. */
async function cut(picture: Buffer, [width, height, x = 0, y = 0]: number[]): Promise<Buffer> {
  const size = await sharp(picture).metadata()
  // The corner is held inside the picture so that at least one pixel is left to cut, as sharp
  // fails on a frame that reaches outside. In a picture of 500x300, the frame 600x400x0x20 becomes
  // 500x280 at left 0, top 20.
  const left = Math.min(x, size.width - 1)
  const top = Math.min(y, size.height - 1)
  const frame = { left, top, width: Math.min(width, size.width - left), height: Math.min(height, size.height - top) }
  return sharp(picture).extract(frame).toBuffer()
}

/**
 * Applies an address suffix such as "imageView2/1/w/220/h/220" or "imageMogr2/cut/600x400x0x20/thumbnail/220x220".
 * What it asks beside sizes and cuts, such as a watermark, is left out.
 */
export async function processPicture(picture: Buffer, suffix: string): Promise<Buffer> {
  // Operations are joined by "|", and only the first is applied.
  const [name, ...words] = suffix.split('|')[0].split('/')
  // Without an angle, `rotate` turns the picture as its EXIF orientation says, so that widths,
  // heights and cuts refer to the picture as it is seen.
  const upright = sharp(picture).rotate()
  if (name === 'imageView2') {
    const [mode, ...sizes] = words
    // Takes the word after the name of the side. If the side isn't named, `indexOf` gives -1 and
    // the first word is read: for "2/w/220" the height reads "w", which is no number and becomes
    // undefined, so sharp derives the height from the width.
    const size = (side: string) => Number(sizes[sizes.indexOf(side) + 1]) || undefined
    const isFilled = mode === '1'
    // Mode 1 fills the whole frame, cropping and enlarging as needed; other modes fit the picture
    // inside the frame and leave a small one as it is.
    const options = { fit: isFilled ? 'cover' : 'inside', withoutEnlargement: !isFilled } as const
    return upright.resize(size('w'), size('h'), options).toBuffer()
  }
  let result: Buffer = await upright.toBuffer()
  // Words come in pairs of a name and its value. Each step works on the output of the one before,
  // so a cut before a thumbnail differs from one after it.
  for (let at = 0; at < words.length; at += 2) {
    const numbers = words[at + 1].split('x').map(Number)
    if (words[at] === 'rotate') result = await sharp(result).rotate(numbers[0]).toBuffer()
    if (words[at] === 'cut') result = await cut(result, numbers)
    if (words[at] === 'thumbnail') {
      const [width, height] = numbers
      // The proportions stay: 500x280 within 220x220 becomes 220x123.
      result = await sharp(result).resize({ width, height, fit: 'inside' }).toBuffer()
    }
  }
  return result
}

/**
 * A `StoredObject` also serves as an answer; without a status it goes out as 200.
 */
interface Answer {
  status?: number
  type?: string
  etag?: string
  body?: string | Buffer
}

const xml = (body: string, status = 200): Answer => ({ status, type: 'application/xml', body })
const refuse = (status: number, code: string) =>
  xml(`<Error><Code>${code}</Code><Message>${code}</Message></Error>`, status)

/** What was uploaded, or the drawing that belongs to the path in every one of the stores. */
function findObject(path: string): StoredObject | undefined {
  // Drops the first folder, which names the store, so the same key is found in whichever store the
  // path names.
  const key = path.slice(path.indexOf('/') + 1)
  const drawing = drawArtwork(key)
  // The order matters: an upload hides a manual video or a drawing with the same key.
  const found =
    objectStorage.objects.get(key) ??
    readManualVideo(key) ??
    (drawing && { body: Buffer.from(drawing), type: 'image/svg+xml' })
  // A picture without a full-size file in the folder "origin" is its own original.
  return found || (path.includes('/origin/') ? findObject(path.replace('/origin/', '/')) : undefined)
}

async function read(path: string, suffix: string): Promise<Answer> {
  const object = findObject(path)
  if (!object) return refuse(404, 'NoSuchKey')
  // Any other query leaves the object as it was stored.
  if (!/^image(View|Mogr)2\//.test(suffix)) return object
  // Sharp can't write SVG and gives PNG for it, so the type has to follow; other pictures keep
  // their format.
  const type = object.type === 'image/svg+xml' ? 'image/png' : object.type
  return { type, body: await processPicture(object.body, suffix) }
}

/** A whole object at once, or the three steps of one that comes in parts: start, parts, end. */
async function write(request: IncomingMessage, key: string, query: URLSearchParams): Promise<Answer> {
  const { objects, uploads } = objectStorage
  const type = request.headers['content-type'] || 'application/octet-stream'
  const body = await readBody(request)
  if (query.has('uploads')) {
    const id = objectStorage.startParts(key, type)
    return xml(`<InitiateMultipartUploadResult><UploadId>${id}</UploadId></InitiateMultipartUploadResult>`)
  }
  const uploadId = query.get('uploadId')
  const upload = uploads.get(uploadId ?? '')
  // An id that is unknown, or was given out for another key, ends here, before anything is stored.
  if (uploadId && upload?.key !== key) return refuse(404, 'NoSuchUpload')
  if (request.method === 'PUT') {
    // A part sent again under its number replaces the earlier one.
    if (upload) upload.parts.set(Number(query.get('partNumber')), body)
    else objects.set(key, { body, type })
    return { etag: `"${createHash('md5').update(body).digest('hex')}"` }
  }
  if (!upload) return refuse(405, 'MethodNotAllowed')
  // The map keeps the order of arrival, and parts may arrive as 2, 1, 3, so they are sorted by
  // number before they are joined.
  const parts = [...upload.parts].sort(([a], [b]) => a - b).map(([, part]) => part)
  objects.set(key, { body: Buffer.concat(parts), type: upload.type })
  uploads.delete(uploadId!)
  return xml(`<CompleteMultipartUploadResult><Key>${key}</Key></CompleteMultipartUploadResult>`)
}

async function answer(request: IncomingMessage): Promise<Answer> {
  const { pathname, search, searchParams } = new URL(request.url!, 'http://local')
  const path = decodeURIComponent(pathname)
  // Browsers send a preflight request without credentials, so it is answered before the permission
  // check.
  if (request.method === 'OPTIONS') return { status: 204 }
  if (request.method === 'GET' && searchParams.has('uploads')) {
    // None are listed: an upload in parts that broke off starts anew.
    return xml('<ListMultipartUploadsResult><IsTruncated>false</IsTruncated></ListMultipartUploadsResult>')
  }
  if (request.method === 'GET' || request.method === 'HEAD') {
    // For "/storage/a/b.png?imageView2/1/w/220" this reads the path "a/b.png" with the suffix
    // "imageView2/1/w/220".
    return read(path.slice(storagePath.length), decodeURIComponent(search.slice(1)))
  }
  const key = path.startsWith(objectPath) ? path.slice(objectPath.length) : ''
  if (!objectStorage.mayWrite(request.headers.authorization, key)) return refuse(403, 'AccessDenied')
  return write(request, key, searchParams)
}

/** Answers what is read from and written to the object storage. */
export async function serveStorage(request: IncomingMessage, response: ServerResponse, next: () => void) {
  if (!request.url!.startsWith(storagePath)) return next()
  // Whatever fails on the way, such as a picture that sharp can't read, becomes a 500 answer
  // instead of an unhandled rejection.
  const { status = 200, type, etag, body } = await answer(request).catch(() => refuse(500, 'InternalError'))
  response.writeHead(status, {
    'access-control-allow-origin': '*',
    'access-control-allow-methods': 'GET, HEAD, PUT, POST',
    'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
    'access-control-expose-headers': 'ETag',
    ...(type && { 'content-type': type }),
    ...(etag && { etag }),
    ...(body && { 'content-length': Buffer.byteLength(body) }),
  })
  // For HEAD, Node leaves the body out, while the headers still tell its length.
  response.end(body)
}
