// @vitest-environment phone
import { createApp } from 'vue'
import { beforeEach, expect, it } from 'vitest'
import { notices } from '@/host/overlays'
import { pageKey, type Page } from '@/host/pages'
import { callAs } from '../../../../sandbox/asApp'
import { reset } from '../../../../sandbox/control'
import { personNamed } from '../../../../sandbox/world/community/people'
import { useDeck } from './useDeck'

beforeEach(() => {
  reset()
  callAs()
})

it('tells of a pair in passing once the user has left the deck', async () => {
  const page = { handlers: {}, above: new Set(), query: {} } as unknown as Page
  let deck!: ReturnType<typeof useDeck>
  const app = createApp({
    setup() {
      deck = useDeck(
        () => '310104',
        () => false,
      )
      return () => null
    },
  })
  app.provide(pageKey, page).mount(document.createElement('div'))

  await deck.getTtList()
  const { id } = personNamed('阿拓')
  const currentIndex = deck.ttlist.value.findIndex(({ userId }) => userId === id)
  deck.ttChange({ type: 'love', currentIndex, currentItem: deck.ttlist.value[currentIndex] })
  await expect.poll(() => notices.toast).toBe('阿拓也喜欢了你')
  app.unmount()
})
