/** Px that a mouse may slip within a click. */
const slip = 10

/** A finger's swipe ends in no tap; a mouse's would end in a click on what it has moved. */
function dropClicksAfterDrags() {
  let down = { x: 0, y: 0 }
  addEventListener('mousedown', ({ x, y }) => (down = { x, y }), { capture: true })
  addEventListener(
    'click',
    (click) => {
      // Clicks of the keyboard and of code have no count.
      if (!click.detail || Math.hypot(click.x - down.x, click.y - down.y) <= slip) return
      click.preventDefault()
      click.stopPropagation()
    },
    { capture: true },
  )
}

/** A finger stays with what it touched first; a mouse would be lost to a web page on its way. */
function keepDragsFromWebPages() {
  const letThrough = (pointerEvents: 'none' | '') => () =>
    document
      .querySelectorAll('iframe')
      .forEach((page) => (page.style.pointerEvents = pointerEvents))
  addEventListener('mousedown', letThrough('none'), { capture: true })
  addEventListener('mouseup', letThrough(''), { capture: true })
}

/** A desk has no touch screen: there the mouse swipes. */
if (!('ontouchstart' in window)) {
  void import('@vant/touch-emulator')
  dropClicksAfterDrags()
  keepDragsFromWebPages()
}
