// @vitest-environment happy-dom
import { createApp, h } from 'vue'
import { expect, it, vi } from 'vitest'
import WebView from './WebView.vue'

it('hands on what its own page says, and nothing that another window says', () => {
  vi.stubGlobal('fetch', () => Promise.resolve(new Response()))
  const said: unknown[] = []
  const root = document.body.appendChild(document.createElement('div'))
  const onMessage = (data: unknown) => said.push(data)
  createApp({ render: () => h(WebView, { url: 'https://site.test/', onMessage }) }).mount(root)
  const own = root.querySelector('iframe')!.contentWindow
  for (const [data, source] of [
    ['own', own],
    ['foreign', window],
    ['nobody', null],
  ] as const) {
    window.dispatchEvent(new MessageEvent('message', { data, source: source as Window | null }))
  }
  expect(said).toEqual(['own'])
})
