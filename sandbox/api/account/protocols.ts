import { protocolDetail, protocolList } from '../../../src/api/mineSettings'
import { answer, refuse } from '../../answer'
import * as protocols from '../../world/account/protocols'

/** Whoever is to agree to them reads them before the login. */
const open = { open: true }

answer(protocolList, () => protocols.protocolList().map(({ id, title }) => ({ id, title })), open)
answer(
  protocolDetail,
  ({ query }) => protocols.protocolById(query.id) ?? refuse('内容不存在或已下架'),
  open,
)
