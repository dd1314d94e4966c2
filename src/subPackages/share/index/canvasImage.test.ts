// @vitest-environment phone
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Failure } from '@/host/failure'
import { notices } from '@/host/overlays'
import { renderToPng } from '@/host/poster'
import { useCanvasImage } from './canvasImage'

vi.mock('@/host/poster')
const render = vi.mocked(renderToPng)
const poster = () => ({}) as HTMLElement

beforeEach(() => {
  vi.useFakeTimers()
  render.mockReset()
  vi.spyOn(console, 'debug').mockReturnValue()
})
afterEach(() => vi.useRealTimers())

it.each([
  ['a tap within the gap is dropped', 100, [1000], 1],
  ['and starts no gap of its own', 100, [3000, 2000], 2],
  ['a tap while it draws does start one', 7000, [6000, 3000], 1],
  ['after which it draws again', 7000, [6000, 5000], 2],
])('%s', async (_, drawing, gaps, drawn) => {
  render.mockImplementation(() => new Promise((done) => setTimeout(done, drawing, 'a.png')))
  const { generate } = useCanvasImage()
  for (const gap of [...gaps, 10_000]) {
    void generate('pagePoster', poster)
    await vi.advanceTimersByTimeAsync(gap)
  }
  expect(render).toHaveBeenCalledTimes(drawn)
})

it.each([
  [poster, '服务繁忙,请重新点击'],
  [() => undefined, '页面未准备好，请稍后重试'],
])('a failure is told, and the gap holds after it (%#)', async (node, told) => {
  render.mockRejectedValue(new Failure('unavailable', 'render:fail'))
  const { generate, isGeneratingImage } = useCanvasImage()
  void generate('pagePoster', node)
  await vi.advanceTimersByTimeAsync(300)
  expect(notices.toast).toBe(told)
  void generate('pagePoster', poster)
  expect(isGeneratingImage.value).toBe(false)
})
