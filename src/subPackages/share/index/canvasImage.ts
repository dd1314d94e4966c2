import { ref } from 'vue'
import { onFailure } from '@/host/failure'
import { toast } from '@/host/overlays'
import { usePage } from '@/host/pages'
import { renderToPng } from '@/host/poster'
import { wait } from '@/host/wait'

/** In ms, from the overlay to the drawing. */
const overlayFirst = 300

/** By the poster's id, for the log. */
const jobs = { pagePoster: 'generateImage', pagePosterCode: 'generateCode' }

/** Draws the page's posters, one at a time. */
export function useCanvasImage() {
  const { isOpen } = usePage()
  const isGeneratingImage = ref(false)

  /** Answers the poster's file, or nothing for a tap while one is drawn, or a drawing that failed. */
  async function generate(id: keyof typeof jobs, find: () => HTMLElement | undefined) {
    const log = (text: string) => void console.debug(`[canvasImage.${jobs[id]}] ${text}`)
    if (isGeneratingImage.value) return log('正在生成中，忽略本次点击')
    isGeneratingImage.value = true
    await wait(overlayFirst)
    if (!isOpen()) return undefined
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
