import { button } from '../../controls'
import { userWith } from '../../world/account/accounts'

/** Every first profile sets both, so only this shows the popup that asks for them. */
export function emptyHeight(phone?: string) {
  Object.assign(userWith(phone), { height: null, weight: null })
}

export const controls = [
  button('清空身高体重', ({ user }) => {
    emptyHeight(user.phone)
    return '已清空，回到任一标签页后生效'
  }),
]
