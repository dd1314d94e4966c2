import { ref } from 'vue'
import { updateCover } from '@/api/mine'
import { checkAndroidPermission, picturePermissions, turnOnForAndroid } from '@/common/permission'
import { uploadToStorage } from '@/common/upload'
import { useSubmit } from '@/composables/useSubmit'
import { pickPictures } from '@/host/picker'
import { isIos } from '@/host/system'

/** A new picture above the homepage. `reload` asks for the homepage again. */
export function useCover(reload: () => Promise<unknown>) {
  const showPermission = ref(false)

  const { submit: store, submitting: isStoring } = useSubmit(async (path: string) => {
    const { fileNames } = await uploadToStorage(path, '修改头像')
    await updateCover({ params: { cover: fileNames } })
    await reload()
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
