import { refuse } from '../../answer'
import { choice } from '../../controls'
import { userWith } from '../../world/account/accounts'
import { bondsOf } from '../../world/booking/students'
import { dietDay, giveAdvice } from '../../world/diet/diary'
import { advisedMenus, type Menu } from '../../world/diet/menus'
import { notify } from '../messages/notices'

/** The user's coach advises a menu for today, and the user is told. */
export function advise(menu: Menu, phone?: string) {
  const { id } = userWith(phone)
  const { coachId } = bondsOf(id)[0] ?? refuse('请先绑定一位教练')
  giveAdvice(coachId, id, dietDay(), menu)
  notify(88, {}, phone)
}

export const controls = [
  choice('教练给出今日饮食建议', advisedMenus, ({ user }, menu) => advise(menu, user.phone)),
]
