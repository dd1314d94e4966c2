import { ref } from 'vue'
import { checkAndroidPermission, picturePermissions, turnOnForAndroid } from '@/common/permission'
import { uploadToStorage } from '@/common/upload'
import { pickPictures } from '@/host/picker'
import { isIos } from '@/host/system'
import { useSubmit } from './useSubmit'

/**
 * A new picture at the top of a page: picked, stored under the storage's `label`, and its address
 * handed to `save`. While `showPermission`, the page explains why it wants the camera.
 */
export function useCover(label: string, save: (address: string) => Promise<unknown>) {
  const showPermission = ref(false)

  const { submit: store, submitting: isStoring } = useSubmit(async (path: string) => {
    const { fileNames } = await uploadToStorage(path, label)
    await save(fileNames)
  })

  async function choose() {
    const [path] = await pickPictures()
    if (path) await store(path)
  }

  async function setCover() {
    const missing = isIos() ? [] : (await checkAndroidPermission(picturePermissions())).denied
    if (missing.length) showPermission.value = true
    else await choose()
  }

  async function turnPermissionOn() {
    showPermission.value = false
    if (await turnOnForAndroid(picturePermissions())) await choose()
  }

  return { showPermission, isStoring, setCover, turnPermissionOn }
}
