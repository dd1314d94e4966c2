import { computed, reactive, type Ref } from 'vue'
import { uploadToStorage } from '@/common/upload'
import { deleteFile, readFile } from '@/host/files'
import { toast } from '@/host/overlays'
import { pickPictures } from '@/host/picker'
import { tellFailure } from './useSubmit'

interface UploadRules {
  /** Chooses the storage's folder, such as "举报图片". */
  label: string
  max?: number
  /** After a failed upload, the rest of its pick is still stored. */
  skipsFailed?: boolean
  /** A larger picture is refused. */
  maxMegabytes?: number
  /** Answers at most so many files, where they aren't just pictures. */
  pickFiles?: (count: number) => Promise<string[]>
}

/**
 * Fills a list with the addresses of pictures, which are picked, and stored one after another in
 * that order. `<UploadGrid>` shows them.
 */
export function useUploads(
  stored: Ref<string[]>,
  {
    label,
    max = 9,
    skipsFailed,
    maxMegabytes,
    pickFiles = (count) => pickPictures({ count }),
  }: UploadRules,
) {
  /** Files of the phone that aren't stored yet, the one on its way first. */
  const waiting = reactive(new Set<string>())
  const room = computed(() => max - stored.value.length - waiting.size)
  let queue = Promise.resolve()
  let failures = 0

  function release(path: string) {
    waiting.delete(path)
    deleteFile(path)
  }

  async function store(path: string) {
    if (maxMegabytes && (await readFile(path)).size > maxMegabytes * 1024 * 1024) {
      return void toast(`文件大小不能超过${maxMegabytes}M`)
    }
    return uploadToStorage(path, label)
  }

  async function afterRead(paths: string[]) {
    for (const path of paths) {
      const upload = await store(path).catch(tellFailure)
      if (upload) stored.value = [...stored.value, upload.fileNames]
      else failures++
      if (!upload && !skipsFailed) return paths.forEach(release)
      release(path)
    }
  }

  async function add() {
    const picked = (await pickFiles(room.value).catch(tellFailure)) ?? []
    const paths = picked.slice(0, room.value)
    paths.forEach((path) => waiting.add(path))
    queue = queue.then(() => afterRead(paths))
    await queue
  }

  const remove = (address: string) =>
    void (stored.value = stored.value.filter((other) => other !== address))

  /** Waits for the uploads under way, and answers whether all of them arrived. */
  async function allStored() {
    const before = failures
    while (waiting.size) await queue
    return failures === before
  }

  return reactive({ stored, waiting, room, max, add, remove, allStored })
}
export type Uploads = ReturnType<typeof useUploads>
