import { getSecurityCenterDetail, getSecurityCenterList } from '../../../src/api/safety'
import { answer, refuse } from '../../answer'
import { articleById, articleList } from '../../world/safety/articles'

answer(getSecurityCenterList, articleList)
answer(getSecurityCenterDetail, ({ query }) => {
  const { card, html } = articleById(query.id) ?? refuse('文章不存在或已下架')
  return { ...card, content: Buffer.from(html).toString('base64') }
})
