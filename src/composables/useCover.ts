import { reactive, ref } from 'vue'
import { uploadToStorage } from '@/common/upload'
import { pickPictures } from '@/host/picker'
import { pictures, usePermissionSheet } from './usePermissionSheet'
import { useSubmit } from './useSubmit'

/**
 * A new picture at the top of a page: picked, stored under the storage's `label`, and its address
 * handed to `save`. `camera` is the sheet that explains why the page wants it.
 */
export function useCover(label: string, save: (address: string) => Promise<unknown>) {
  /** Shows from the moment when it was picked, unless it can't be saved. */
  const picked = ref('')
  const { submit: store } = useSubmit(async (path: string) => {
    picked.value = path
    try {
      const { fileNames } = await uploadToStorage(path, label)
      await save(fileNames)
    } catch (error) {
      picked.value = ''
      throw error
    }
  })

  async function choose() {
    const [path] = await pickPictures()
    if (path) await store(path)
  }

  return { picked, camera: reactive(usePermissionSheet(pictures, choose)) }
}
