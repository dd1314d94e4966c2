import { genSig } from '../../../src/api/account'
import { answer, refuse } from '../../answer'
import '../../chatSocket'
import { roomSignatures } from '../../world/messages/chatTokens'

answer(genSig, ({ query: { userid }, user }) => {
  if (userid !== user.id) refuse('只能为当前登录的账号获取签名')
  return roomSignatures.of(user.id)
})
