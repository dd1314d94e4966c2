import { button, choice, type Control } from '../../controls'
import { coaches } from '../../world/booking/coaches'
import { members } from '../../world/community/people'

const userCode = (id: string) => `qen:1:${id}`
/** As the coaches' app shows it. */
export const coachCode = (id: string) => `qen:3:${id}`

/** Somebody holds their code before the framed phone's camera. */
const shown = (control: Control): Control => ({ ...control, handsTo: '出示二维码' })

const byName = (people: { id: string; name: string }[]) =>
  Object.fromEntries(people.map(({ id, name }) => [name, id]))

export const controls = [
  choice('用户出示二维码', byName(members), (_, id) => userCode(id)),
  choice('教练出示二维码', byName(coaches), (_, id) => coachCode(id)),
  button('出示自己的二维码', ({ user }) => userCode(user.id)),
].map(shown)
