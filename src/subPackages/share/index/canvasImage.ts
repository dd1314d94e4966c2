import { ref } from 'vue'
import { onFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { renderToPng } from '@/host/poster'

/** In ms: between two taps that count, and from the overlay to the drawing. */
const generateGap = 5000
const overlayFirst = 300

/** By the poster's id, for the log. */
const jobs = { pagePoster: 'generateImage', pagePosterCode: 'generateCode' }

/** Draws the page's posters: one at a time, and none for a fast tapper. */
export function useCanvasImage() {
  const isGeneratingImage = ref(false)
  let lastGenerateTime = 0

  /** Answers the poster's file, or nothing for a tap that is dropped or a drawing that failed. */
  async function generate(id: keyof typeof jobs, find: () => HTMLElement | undefined) {
    const log = (text: string) => void console.debug(`[canvasImage.${jobs[id]}] ${text}`)
    const time = Date.now()
    if (time - lastGenerateTime < generateGap) return log('点击过快，已节流')
    lastGenerateTime = time
    if (isGeneratingImage.value) return log('正在生成中，忽略本次点击')

    isGeneratingImage.value = true
    await new Promise((resolve) => setTimeout(resolve, overlayFirst))
    const node = find()
    const file = node && (await renderToPng(node).catch(onFailure((why) => log(`${why}`))))
    isGeneratingImage.value = false

    if (!node) log(`未找到 ${id} 节点`)
    if (file) log('生成成功')
    else toast(node ? '服务繁忙,请重新点击' : '页面未准备好，请稍后重试')
    return file
  }

  return { isGeneratingImage, generate }
}
