import type { Context } from 'hono'
import { site, webPage } from '../h5'
import { protocolById } from '../world/account/protocols'

function show(context: Context, id: string) {
  const protocol = protocolById(id)
  if (!protocol) return context.notFound()
  return context.html(webPage(protocol.title, `<h1>${protocol.title}</h1>${protocol.content}`))
}

site.get('/agreement/index/index.html', (context) => show(context, context.req.query('type') ?? ''))
site.get('/agreement/:id/index.html', (context) => show(context, context.req.param('id')))
