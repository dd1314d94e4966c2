import { ref } from 'vue'
import { onFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { renderToPng } from '@/host/poster'

/** In ms: between two taps that count, and from the overlay to the drawing. */
const generateGap = 5000
const overlayFirst = 300

/** Draws the page's posters: one at a time, and none for a fast tapper. */
export function useCanvasImage() {
  const isGeneratingImage = ref(false)
  let lastGenerateTime = 0

  /** Answers the poster's file, or nothing for a tap that is dropped or a drawing that failed. */
  async function generate(poster: () => HTMLElement | undefined) {
    const time = Date.now()
    if (time - lastGenerateTime < generateGap) return undefined
    lastGenerateTime = time
    if (isGeneratingImage.value) return undefined

    isGeneratingImage.value = true
    try {
      await new Promise((resolve) => setTimeout(resolve, overlayFirst))
      const node = poster()
      if (!node) return void toast('页面未准备好，请稍后重试')
      return await renderToPng(node).catch(onFailure(() => void toast('服务繁忙,请重新点击')))
    } finally {
      isGeneratingImage.value = false
    }
  }

  return { isGeneratingImage, generate }
}
