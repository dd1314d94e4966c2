import { addressesOfType } from '../../sandbox/world/account/addresses.ts'
import { protocolList } from '../../sandbox/world/account/protocols.ts'
import { issuePass } from '../../sandbox/world/account/security.ts'
import { versionsOf } from '../../sandbox/world/shell/versions.ts'
import type { Samples } from '../samples.ts'

export default {
  'subPackages/login/agreement': () => ({ type: protocolList()[0].id }),
  'subPackages/mine/setup/protocol/detail': () => ({ id: protocolList()[0].id }),
  'subPackages/mine/setup/about/versionDetail': () => ({ id: versionsOf('')[0].id }),
  'subPackages/mine/setup/address/addAddress': (user) => addressesOfType(user.id, 0)[0],
  'subPackages/mine/setup/phone/newPhone': (user) => ({ accessToken: issuePass(user) }),
} satisfies Samples
