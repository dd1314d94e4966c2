import { addControls, device, leavesPhone } from './device'
import { bringToFront, leaveFor } from './lifecycle'
import { askProvider } from './wallet/service'

declare module './device' {
  interface Device {
    /** Who is signed in to Alipay on this phone. */
    alipayName: string
  }
}

addControls({ alipayName: '迎风奔跑' })

interface SignInOptions {
  appId: string
  scope: string
  /** The way back into the app. */
  scheme: string
  init: 'init'
}

/** Opens Alipay, where the user may tell the app whose account it is. No code: they didn't. */
export async function alipaySignIn({ appId, scope }: SignInOptions) {
  const { default: card } = await import('./wallet/SignInScreen.vue')
  const nickName = device.alipayName
  const result: { auth_code?: string } = {}
  await leaveFor({
    card,
    background: 'var(--white)',
    props: {
      nickName,
      authorize: () => askProvider<string>('POST', 'alipay/authorize', { appId, scope, nickName }),
      onLeave(code?: string) {
        result.auth_code = code
        if (code) leavesPhone('alipaySignIn', nickName)
        bringToFront()
      },
    },
  })
  return result
}
