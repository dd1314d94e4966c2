import { genSig } from '../../../src/api/account'
import { getNickname } from '../../../src/api/message'
import { answer, refuse } from '../../answer'
import '../../chatSocket'
import { roomSignatures } from '../../world/messages/chatTokens'
import '../../world/messages/orderCards'
import { remarkOf } from '../../world/messages/remarks'

answer(genSig, ({ query: { userid }, user, token }) => {
  if (userid !== user.id) refuse('只能为当前登录的账号获取签名')
  return roomSignatures.of(token)
})

answer(getNickname, ({ query, user }) => remarkOf(query.uid ?? '', user.id))
