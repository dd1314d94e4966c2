import { expect, it } from 'vitest'
import { testPusher } from './testPusher'

const setup = { libraryUrl: '/pusher.js', libraryHash: 'sha384-x', pushUrl: 'webrtc://test' }

function pageWith(change: Partial<typeof setup>, { hasCamera = true } = {}) {
  const seen: string[] = []
  class Pusher {
    showPreview() {}
    startCamera = () => (hasCamera ? Promise.resolve() : Promise.reject(new Error('NotFound')))
    startMicrophone = async () => {}
    startPush = async (url: string) => seen.push(url)
    destroy = () => seen.push('destroyed')
  }
  const push = testPusher(
    { ...setup, ...change },
    async () => Pusher,
    (text) => seen.push(text),
  )
  return { push, seen }
}

it.each(Object.keys(setup))("says that it can't push without a %s", async (name) => {
  const { push, seen } = pageWith({ [name]: '' })
  await push()
  expect(seen).toEqual([expect.stringContaining('无法推流')])
})

it('runs one push at a time', async () => {
  const { push, seen } = pageWith({})
  await Promise.all([push(), push()])
  await push()
  expect(seen).toEqual([setup.pushUrl, '正在推流', 'destroyed', setup.pushUrl, '正在推流'])
})

it('pushes nothing and frees the microphone when the camera fails', async () => {
  const { push, seen } = pageWith({}, { hasCamera: false })
  await push()
  expect(seen).toEqual(['destroyed', '推流失败'])
})
