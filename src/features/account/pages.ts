import type { Address, AddressType } from '@/api/address'
import type { ProtocolId } from '@/api/mineSettings'

declare module '@/host/pages' {
  interface Queries {
    /** The document's folder on the app's site. */
    'subPackages/login/agreement': { type: string }
    /** With `scale` the body-fat scale is offered first. */
    'subPackages/login/age': { scale?: 1 }
    /** With `invite` the sheet that invites friends is open. */
    'subPackages/mine/setup/index': { invite?: 1 }
    /** With both, the form is filled in for that coach and order. */
    'subPackages/order/orderPersonInfo': { coachId?: string; orderNumber?: string }
    'subPackages/mine/setup/about/versionDetail': { id: string }
    'subPackages/mine/setup/protocol/detail': { id: ProtocolId }
    /** `fromPath`: an address is picked for a booking, or for a parcel. */
    'subPackages/mine/setup/address/address': {
      type?: AddressType
      fromPath?: 'fromOrder' | 'fromEnergy'
    }
    /** The address to change; for a new one its type alone. */
    'subPackages/mine/setup/address/addAddress': Partial<Address>
    /** 1 switches minors mode on, 3 resets the password with an SMS code, 4 asks for the one that is set. */
    'subPackages/mine/setup/minors/newPsw': { type: 1 | 3 | 4; uuid?: string; code?: string }
    /** The pass that the old number's code earned. */
    'subPackages/mine/setup/phone/newPhone': { accessToken?: string }
    /** With `isLogout` the code deletes the account. */
    'subPackages/mine/setup/withdrawPassword/forgetValidate': { isLogout?: 1 }
    /** 1 the first password, 2 changed with `oldPsw`, 3 reset with an SMS code's `uuid`. */
    'subPackages/mine/setup/withdrawPassword/setPassword': {
      type?: 1 | 2 | 3
      oldPsw?: string
      uuid?: string
    }
  }

  interface Published {
    'subPackages/login/other': { readonly phone: string }
    /** Shows an address that was just saved. */
    'subPackages/mine/setup/address/address': { take: (saved: Address) => void }
  }
}
