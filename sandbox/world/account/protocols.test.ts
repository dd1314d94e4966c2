import { expect, it } from 'vitest'
import { protocolById, protocolIds } from './protocols'

it.each(protocolIds)('the document %s has a title and no markup left in its text', (id) => {
  const { title, content } = protocolById(id)!
  expect(title).toMatch(/^[^#*]+$/)
  expect(content).not.toMatch(/\*\*|\{|(^|>)#/)
})
