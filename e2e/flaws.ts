import type { Page } from '@playwright/test'

/** What a person would take for broken on the page in sight, each in a few words. */
export const flawsInSight = (page: Page, { mayBeEmpty = false } = {}) =>
  page.evaluate(
    (noContent) => {
      const waiting = [
        '.van-skeleton, .van-loading, .my-loading, .overlay.loading, .animate-pulse',
        '[aria-busy=true], [role=status][aria-label*=加载]',
      ].join()
      const failed = /.{0,8}(加载失败|没有加载出来|重新加载|点击重试).{0,8}/
      const leaked = /.{0,12}(\bundefined\b|\bnull\b|NaN|Infinity|\[object|Invalid Date).{0,12}/

      const frame = document.querySelector<HTMLElement>('.page:not(.covered, .closing)')
      if (!frame) return ['no page']
      const content = frame.querySelector('.page-content')!
      const shown = (within: ParentNode, selector: string) =>
        [...within.querySelectorAll<HTMLElement>(selector)].filter((element) =>
          element.checkVisibility({ visibilityProperty: true, opacityProperty: true }),
        )
      const ownText = ({ childNodes }: Element) =>
        [...childNodes].map((node) => (node instanceof Text ? node.data.trim() : '')).join('')
      const says = (element: Element) => ownText(element) || element.matches('input, textarea')
      const all = shown(content, '*')

      /** What a strip scrolls or a card cuts off is meant to be out of sight. */
      function sticksOut(element: Element) {
        const range = document.createRange()
        range.selectNodeContents(element)
        const boxes = [element.getBoundingClientRect(), range.getBoundingClientRect()]
        if (boxes.every(({ left, right }) => left > -1 && right < innerWidth + 1)) return false
        // A poster is drawn far beside the screen.
        if (boxes[0].right < -1000) return false
        for (let holder = element; holder !== content; holder = holder.parentElement!) {
          const { left, right } = holder.getBoundingClientRect()
          const fits = left > -1 && right < innerWidth + 1
          if (fits && getComputedStyle(holder).overflowX !== 'visible') return false
        }
        return true
      }

      const fields = shown(frame, 'input, textarea') as HTMLInputElement[]
      const webPages = shown(frame, 'iframe') as HTMLIFrameElement[]
      const text = [
        document.body.innerText,
        ...fields.map((one) => one.value || one.placeholder),
        ...webPages.map((one) => one.contentDocument?.body?.innerText),
      ].join('\n')
      // The buttons below an empty list don't fill it.
      const isEmpty = noContent.includes('.empty') && shown(content, '.empty').length
      const besides = isEmpty ? `${noContent}, button, [role=button], a` : noContent
      const hasContent = all
        .filter((element) => !element.closest(besides))
        .some((element) => says(element) || element.matches('img, canvas, video, iframe'))
      const found = {
        'still loading': shown(document, waiting)[0]?.outerHTML.slice(0, 80),
        failed: failed.exec(text)?.[0],
        'shows code': leaked.exec(text)?.[0],
        blank: hasContent ? undefined : `nothing but ${besides}`,
        'wider than the screen': all.filter(says).find(sticksOut)?.outerHTML.slice(0, 160),
      }
      return Object.entries(found).flatMap(([flaw, what]) => (what ? [`${flaw}: ${what}`] : []))
    },
    mayBeEmpty ? '.navbar' : '.navbar, .empty',
  )
