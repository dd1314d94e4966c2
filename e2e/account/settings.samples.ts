import {
  addressesOfType,
  demoParcelAddress,
  saveAddress,
} from '../../sandbox/world/account/addresses.ts'
import { protocolList } from '../../sandbox/world/account/protocols.ts'
import { issuePass } from '../../sandbox/world/account/security.ts'
import { sendCode } from '../../sandbox/world/account/smsCodes.ts'
import { versionsOf } from '../../sandbox/world/shell/versions.ts'
import { addressFor } from '../../src/api/address.ts'
import { fill, over, type Samples, type Step } from '../samples.ts'

/** The carrier's page lies over the login. */
const otherNumber: Step = (view) =>
  view
    .page()
    .getByRole('dialog', { name: '一键登录' })
    .getByRole('button', { name: '换号' })
    .click()

export default {
  'subPackages/login/agreement': () => ({ type: protocolList()[0].id }),
  'subPackages/mine/setup/protocol/detail': () => ({ id: protocolList()[0].id }),
  'subPackages/mine/setup/about/versionDetail': () => ({ id: versionsOf('')[0].id }),
  'subPackages/mine/setup/address/addAddress': (user) =>
    addressesOfType(user.id, addressFor.coach)[0] ?? saveAddress(user.id, demoParcelAddress),
  'subPackages/mine/setup/phone/newPhone': (user) => ({
    accessToken: issuePass(user, sendCode(user.phone)),
  }),
  'subPackages/login/code': () =>
    over('subPackages/login/other', { after: [otherNumber, fill('请输入手机号', '13700007000')] }),
} satisfies Samples
