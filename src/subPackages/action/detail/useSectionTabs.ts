import { ref } from 'vue'
import { onPageScroll, scrollTo } from '@/host/pages'
import { rpxToPx, statusBarHeight } from '@/host/system'

/** Px of the screen for the phone's own pixels. */
const px = (length: number) => rpxToPx(length * 2)
const belowTopBar = (length: number) => px(statusBarHeight() + 44 + length)

/** A strip of tabs that comes in as the video leaves, and follows the sections that pass under it. */
export function useSectionTabs(sections: () => HTMLElement[]) {
  const current = ref(0)
  const isTabShow = ref(false)

  /** The offsets past which each section is the current one. Measured anew, as pictures may arrive. */
  const warpTop = () => sections().map(({ offsetTop }) => offsetTop - belowTopBar(64))

  onPageScroll((offset) => {
    isTabShow.value = offset > belowTopBar(230)
    current.value = Math.max(
      warpTop().findLastIndex((threshold) => offset > threshold),
      0,
    )
  })

  function choose(index: number) {
    current.value = index
    scrollTo(warpTop()[index] + px(10), false)
  }

  return { current, isTabShow, choose }
}
