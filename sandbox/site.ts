import { protocolById } from './world/protocols'

const style = `
  body { margin: 0; padding: 20px 20px 60px; color: #444; background: #fff; font: 15px/1.75
    'PingFang SC', 'Noto Sans SC', 'Noto Sans CJK SC', sans-serif; overflow-wrap: anywhere }
  h1, h2, h3, strong { color: #222 }
  h1 { margin: 0 0 8px; font-size: 22px }
  h2 { margin: 28px 0 8px; font-size: 17px }
  small { color: #999 }
  table { width: 100%; border-collapse: collapse }
  td, th { padding: 8px; border: 1px solid #eee; text-align: left }
`

/**
 * The agreements on the app's web site: each has a folder of its own, or is named by `type` in the
 * folder "index". Undefined for any other address.
 */
export function agreementPage(path: string, type = '') {
  const folder = /^\/h5\/+agreement\/([\w-]+)\/index\.html$/.exec(path)?.[1]
  const document = folder && protocolById(folder === 'index' ? type : folder)
  if (!document) return undefined
  const { title, content } = document
  return `<!doctype html>
<html lang="zh-CN">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>${style}</style>
</head>
<body><h1>${title}</h1>${content}</body>
</html>`
}
