/*
 * Serves two fixed pages of terms over HTTP and hands every other request to the next handler. The
 * pages are built once, when the module is loaded.
 */
import type { IncomingMessage, ServerResponse } from 'node:http'

/**
 * Title and clauses go into the markup as they are, so they must be written as valid HTML text.
 */
const page = (title: string, clauses: string[]) => `<!doctype html>
<html lang="zh-CN">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1">
    <title>${title}</title>
    <style>
      body { max-width: 640px; margin: 0 auto; padding: 24px 20px; color: #262a2e; font: 16px/1.8 sans-serif }
      h1 { font-size: 22px }
    </style>
  </head>
  <body>
    <h1>${title}</h1>
    <ol>${clauses.map((clause) => `<li>${clause}</li>`).join('')}</ol>
  </body>
</html>`

/** The terms, which lie beside the service. */
const files: Record<string, string> = {
  '/weixin/userServices.html': page('用户服务协议', [
    '芸栩供培训机构的员工管理课程、班级、学员与收费。',
    '您使用自己的手机号注册，并妥善保管密码；账号仅供本人使用。',
    '您录入的学员与家长资料归所在机构所有，离职后不再可见。',
    '请勿上传违法、侵权或与教学无关的内容。',
  ]),
  '/weixin/privacyProtocols.html': page('隐私条款', [
    '我们收集您的手机号、姓名、头像以及手机型号，用于登录和识别身份。',
    '拍照、录音、相册与定位权限仅在您使用相应功能时申请。',
    '学员资料只向所在机构中有权限的老师展示，不提供给第三方。',
    '您可以在“设置”中注销账号，注销后我们将删除您的个人资料。',
  ]),
}

export function servePages(request: IncomingMessage, response: ServerResponse, next: () => void) {
  // A request carries only a path, which `URL` can't parse without a base. Taking `pathname` also
  // drops the query, so a link with parameters still finds its page.
  const { pathname } = new URL(request.url!, 'http://local')
  if (!Object.hasOwn(files, pathname)) return next()
  response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' })
  response.end(files[pathname])
}
