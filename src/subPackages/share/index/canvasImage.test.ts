// @vitest-environment phone
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Failure } from '@/host/failure'
import { notices } from '@/host/overlays'
import { renderToPng } from '@/host/poster'
import { wait } from '@/host/wait'
import { useCanvasImage } from './canvasImage'

vi.mock('@/host/poster')
vi.mock('@/host/pages', () => ({ usePage: () => ({ isOpen: () => true }) }))
const render = vi.mocked(renderToPng)
const poster = () => ({}) as HTMLElement

beforeEach(() => {
  vi.useFakeTimers()
  render.mockReset()
  vi.spyOn(console, 'debug').mockReturnValue()
})
afterEach(() => vi.useRealTimers())

it.each([
  ['a picture is drawn anew', 'pagePosterCode', 1000, [300, 1300], 'a.png'],
  ['another picture is drawn at once', 'pagePoster', 1000, [300, 1300], 'a.png'],
  ['a tap while one is drawn is dropped', 'pagePoster', 350, [300], undefined],
] as const)('%s', async (_, next, gap, drawn, file) => {
  const begun = Date.now()
  const drawnAt: number[] = []
  render.mockImplementation(async () => {
    drawnAt.push(Date.now() - begun)
    await wait(100)
    return 'a.png'
  })
  const { generate } = useCanvasImage()
  void generate('pagePosterCode', poster)
  await vi.advanceTimersByTimeAsync(gap)
  const answer = generate(next, poster)
  await vi.advanceTimersByTimeAsync(10_000)
  expect(drawnAt).toEqual(drawn)
  expect(await answer).toBe(file)
})

it.each([
  [poster, '服务繁忙,请重新点击'],
  [() => undefined, '页面未准备好，请稍后重试'],
])('a failure is told, and the next tap draws (%#)', async (node, told) => {
  render.mockRejectedValue(new Failure('unavailable', 'render:fail'))
  const { generate } = useCanvasImage()
  void generate('pagePoster', node)
  await vi.advanceTimersByTimeAsync(300)
  expect(notices.toast).toBe(told)
  render.mockResolvedValue('a.png')
  const again = generate('pagePoster', poster)
  await vi.advanceTimersByTimeAsync(5000)
  expect(await again).toBe('a.png')
})
