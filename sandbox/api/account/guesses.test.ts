import { beforeEach, expect, it } from 'vitest'
import { joinDazi } from '../../../src/api/circle'
import { setNotAge } from '../../../src/api/mineSettings'
import { checkOld } from '../../../src/api/wallet'
import { callAs, once } from '../../asApp'
import { advance, reset } from '../../control'
import { register, userWith } from '../../world/account/accounts'
import { setPassword } from '../../world/account/security'
import { allCircles } from '../../world/community/circles'

beforeEach(() => {
  reset()
  Object.assign(register('13900001111').account, { isRealName: 1 })
  callAs('13900001111')
})

const privateCircle = () => allCircles().find(({ cipher }) => cipher)!

it.each<[string, () => string, (guess: string) => Promise<unknown>]>([
  [
    'the withdraw password',
    () => (setPassword(userWith('13900001111'), 'withdraw', '246810'), '246810'),
    (oldPassword) => checkOld({ oldPassword }),
  ],
  [
    "the minors' password",
    () => (setPassword(userWith('13900001111'), 'minors', '2468'), '2468'),
    (password) => setNotAge({ password, isNotAge: true }),
  ],
  [
    "a circle's code",
    () => privateCircle().cipher,
    (cipher) => joinDazi({ daziId: privateCircle().id, cipher }, once),
  ],
])('%s may be guessed at five times, then only after a wait', async (_, choose, guess) => {
  const right = choose()
  for (let count = 0; count < 5; count++) await expect(guess('0')).rejects.toThrow('错误')
  await expect(guess(right)).rejects.toThrow('10分钟后再试')
  advance(10 * 60_000)
  await guess(right)
})
