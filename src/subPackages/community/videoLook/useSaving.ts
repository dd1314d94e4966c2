import { useTimeoutFn } from '@vueuse/core'
import { ref } from 'vue'
import { saveVideoToAlbum } from '@/host/album'
import { downloadFile } from '@/host/download'
import { failureIn } from '@/host/failure'
import { deleteFile } from '@/host/files'
import { chooseAction } from '@/host/overlays'
import { onUnload } from '@/host/pages'

export interface Saving {
  dtitle: '正在保存到相册' | '保存成功' | '保存失败'
  /** In percent; none once it has ended. */
  progressNum?: number
}

/** Brings one video at a time into the phone's album. */
export function useSaving() {
  const saving = ref<Saving>()
  let download: AbortController | undefined
  const closing = useTimeoutFn(cancelSaving, 2000, { immediate: false })

  function cancelSaving() {
    download?.abort()
    closing.stop()
    saving.value = undefined
  }
  onUnload(cancelSaving)

  async function save(address: string) {
    cancelSaving()
    const { signal } = (download = new AbortController())
    const tell = (state?: Saving) => !signal.aborted && (saving.value = state)
    const onProgress = (progressNum: number) => tell({ dtitle: '正在保存到相册', progressNum })
    onProgress(0)
    try {
      const tempFilePath = await downloadFile(address, { signal, onProgress })
      await saveVideoToAlbum(tempFilePath).finally(() => deleteFile(tempFilePath))
      tell({ dtitle: '保存成功' })
    } catch (error) {
      tell(failureIn(error)?.isDeclined ? undefined : { dtitle: '保存失败' })
    }
    if (!signal.aborted) closing.start()
  }

  async function offerToSave(address: string) {
    if ((await chooseAction(['保存'])) === 0) await save(address)
  }

  return { saving, offerToSave, cancelSaving }
}
