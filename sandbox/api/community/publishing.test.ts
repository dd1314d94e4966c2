import { beforeEach, expect, it } from 'vitest'
import { diarySave, type NewPost } from '../../../src/api/community'
import { callAs, once } from '../../asApp'
import { reset } from '../../control'
import { uploads } from '../../storage'
import { register } from '../../world/account/accounts'

const nowhere = { cityCode: '', cityName: '', latitude: '', longitude: '', publisherAddress: '' }
const save = (post: Partial<NewPost>) =>
  diarySave({ category: 0, content: '', list: [], ...nowhere, ...post }, once)

beforeEach(() => {
  reset()
  callAs()
  for (const key of ['a.jpg', 'b.mp4']) uploads().set(key, { body: new Uint8Array(), type: '' })
})

it.each<[Partial<NewPost>, string]>([
  [{ list: ['https://elsewhere.example/a.jpg'] }, '图片无效'],
  [{ list: ['/storage/b.mp4'] }, '图片无效'],
  [{ list: Array(10).fill('/storage/a.jpg') }, '图片无效'],
  [{ category: 1 }, '视频无效'],
  [{ category: 1, list: ['/storage/a.jpg'] }, '视频无效'],
  [{ cityCode: '31' }, '位置无效'],
])('refuses %o', (post, reason) => expect(save(post)).rejects.toThrow(reason))

it('takes pictures only under a real name', async () => {
  callAs(register('13900000001').account.phone)
  await expect(save({ list: ['/storage/a.jpg'] })).rejects.toThrow('请先完成实名认证')
})
