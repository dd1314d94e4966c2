// @vitest-environment happy-dom
import { beforeEach, expect, it } from 'vitest'
import { createApp, h, nextTick, shallowRef } from 'vue'
import { Failure } from '@/host/failure'
import { notices, toast } from '@/host/overlays'
import MyEmpty from '../my-empty/my-empty.vue'
import MyRetry from './my-retry.vue'

const failed = shallowRef<Failure>()
let retries = 0

function draw(line: boolean) {
  const place = document.createElement('div')
  const app = createApp(() =>
    h(MyRetry, { failed: failed.value, line, onRetry: () => retries++ }, () => '加载中'),
  )
  app.component('MyEmpty', MyEmpty).mount(place)
  return place
}

beforeEach(() => {
  failed.value = undefined
  retries = 0
})

it.each<[string, Failure | undefined, boolean, string, number]>([
  ['what waits', undefined, false, '加载中', 0],
  ['a way to ask again', new Failure('noAnswer', ''), false, '内容没有加载出来重新加载', 1],
  ['a line to ask again', new Failure('noAnswer', ''), true, '加载失败，点击重试', 1],
  ['a refusal alone', new Failure('refused', '教练还未填写'), false, '教练还未填写', 0],
  ['a refusal in a line', new Failure('refused', '教练还未填写'), true, '教练还未填写', 0],
  ['a refusal that will pass', new Failure('refused', '服务繁忙'), false, '服务繁忙重新加载', 1],
  ['a refusal without words', new Failure('refused', ''), true, '加载失败，点击重试', 1],
])('shows %s', async (_, failure, line, text, ways) => {
  const place = draw(line)
  failed.value = failure
  await nextTick()
  expect(place.textContent?.replace(/\s/g, '')).toBe(text)
  for (const button of place.querySelectorAll('button')) button.click()
  expect(retries).toBe(ways)
})

it('takes the place of the toast with the same words, and of no other', async () => {
  draw(false)
  toast('已保存')
  failed.value = new Failure('refused', '教练还未填写')
  await nextTick()
  expect(notices.toast).toBe('已保存')
  toast('没有这条记录')
  failed.value = new Failure('refused', '没有这条记录')
  await nextTick()
  expect(notices.toast).toBe('')
  // Another tap was refused.
  toast('没有这条记录')
  await nextTick()
  expect(notices.toast).toBe('没有这条记录')
})
