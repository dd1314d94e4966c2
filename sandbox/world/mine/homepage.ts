import { refuse } from '../../answer'
import { isStored } from '../../storage'
import type { Account } from '../account/accounts'
import { ageAndSignOf } from '../community/birthdays'

/** What the homepage tells of somebody who has an account. */
export function homepageOf(account: Account) {
  const { cover = null, level, sorvekUserRight, dongDongRight, pairLinkRight } = account
  return {
    cover,
    level,
    ...ageAndSignOf(account.id),
    sorvekUserRight,
    dongDongRight,
    pairLinkRight,
  }
}

export function setCover(account: Account, cover: string) {
  if (!isStored(cover)) refuse('背景图片无效，请重新上传')
  account.cover = cover
}
