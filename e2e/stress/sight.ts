export interface Point {
  x: number
  y: number
}

export interface Target extends Point {
  name: string
  kind: 'field' | 'tab' | 'answer' | 'other'
}

export interface Sight {
  /** The route of the page on top, and how many are open. */
  route: string
  depth: number
  /** The id of who is signed in. */
  user?: string
  /** What a finger can hit. */
  targets: Target[]
  /** Covers, spinners and skeletons. */
  waits: string[]
}

/** What is on the screen once all has slid to its place. Runs in the browser. */
export function look(): Sight {
  for (const animation of document.getAnimations()) {
    const { endTime } = animation.effect!.getComputedTiming()
    if (Number(endTime) < 1000) animation.finish()
  }

  const listens = (element: Element) =>
    Object.getOwnPropertySymbols(element).some(
      (key) => key.description === '_vei' && Reflect.get(element, key).onClick,
    )
  function kindOf(element: Element): Target['kind'] {
    if (element.matches('input, textarea')) return 'field'
    if (element.closest('.tabbar')) return 'tab'
    return element.closest('[role$=dialog], .overlay, .van-popup') ? 'answer' : 'other'
  }
  const all = document.querySelectorAll(
    'body *:not([inert] *, .page[aria-hidden] *, svg *, :disabled)',
  )
  const targets = [...all].flatMap((element) => {
    if (!element.matches('button, a, label, input, textarea') && !listens(element)) return []
    const { left, top, width, height } = element.getBoundingClientRect()
    const [x, y] = [left + width / 2, top + height / 2]
    if (!element.contains(document.elementFromPoint(x, y))) return []
    const told =
      element.ariaLabel || element.textContent.trim() || element.querySelector('img')?.alt
    const name = told || `<${element.localName}>`
    return [{ x, y, name: name.slice(0, 12), kind: kindOf(element) }]
  })

  const signs = [
    '.overlay.loading, .my-loading, .van-loading, .van-skeleton, [aria-busy=true]',
    '[role=status][aria-label*=加载]',
  ].join()
  // Behind a question of the phone, it is the user who is waited for.
  const isAsked = document.querySelector('.overlay.of-system, [role=alertdialog]')
  const waits = [...(isAsked ? [] : document.querySelectorAll(signs))]
    .filter((sign) => sign.checkVisibility({ visibilityProperty: true, opacityProperty: true }))
    // A player buffers by the machine's clock.
    .filter((sign) => !sign.closest('.covered') && !sign.parentElement!.querySelector('video'))
    .map((sign) =>
      `${sign.className || sign.ariaLabel || sign.localName} ${sign.textContent}`
        .slice(0, 30)
        .trim(),
    )

  const user = JSON.parse(localStorage.getItem('app:userInfo') ?? 'null')
  const top = document.querySelector<HTMLElement>('.page:not(.covered, .closing)')
  return {
    route: top?.dataset.route ?? '',
    depth: document.querySelectorAll('.page:not(.kept, .closing)').length,
    user: user?.id ?? user?.user_id,
    targets,
    waits,
  }
}
