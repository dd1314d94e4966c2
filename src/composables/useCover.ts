import { reactive } from 'vue'
import { uploadToStorage } from '@/common/upload'
import { pickPictures } from '@/host/picker'
import { pictures, usePermissionSheet } from './usePermissionSheet'
import { useSubmit } from './useSubmit'

/**
 * A new picture at the top of a page: picked, stored under the storage's `label`, and its address
 * handed to `save`. `camera` is the sheet that explains why the page wants it.
 */
export function useCover(label: string, save: (address: string) => Promise<unknown>) {
  const { submit: store } = useSubmit(async (path: string) => {
    const { fileNames } = await uploadToStorage(path, label)
    await save(fileNames)
  })

  async function choose() {
    const [path] = await pickPictures()
    if (path) await store(path)
  }

  return { camera: reactive(usePermissionSheet(pictures, choose)) }
}
