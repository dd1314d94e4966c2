// @vitest-environment happy-dom
import { createApp, h } from 'vue'
import { expect, it, vi } from 'vitest'
import WebView from './WebView.vue'

it('hands on what its own page says, and nothing that another window says', () => {
  vi.stubGlobal('fetch', () => Promise.resolve(new Response()))
  // Outside of the document the frame loads nothing: this window stands for its page.
  const own = {} as Window
  vi.spyOn(HTMLIFrameElement.prototype, 'contentWindow', 'get').mockReturnValue(own as never)

  const said: unknown[] = []
  const onMessage = (data: unknown) => said.push(data)
  const root = document.createElement('div')
  createApp({ render: () => h(WebView, { url: 'https://site.test/', onMessage }) }).mount(root)
  for (const [data, source] of [
    ['own', own],
    ['foreign', window],
    ['nobody', null],
  ] as const) {
    window.dispatchEvent(Object.assign(new Event('message'), { data, source }))
  }
  expect(said).toEqual(['own'])
})
