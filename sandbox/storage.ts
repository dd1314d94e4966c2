import { seeded } from './world/state'

interface StoredFile {
  body: Uint8Array<ArrayBuffer>
  type: string
}

/** The object storage's stand-in: what was uploaded, by its path. */
export const uploads = seeded(() => new Map<string, StoredFile>())

export async function storeUpload(form: FormData): Promise<boolean> {
  const key = form.get('key')
  const file = form.get('file')
  if (typeof key !== 'string' || !key || !(file instanceof File)) return false
  uploads().set(key, { body: new Uint8Array(await file.arrayBuffer()), type: file.type })
  return true
}
