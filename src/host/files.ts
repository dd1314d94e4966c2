import { failAs } from './failure'

/**
 * Files on the phone: what pickers, the recorder and the poster renderer make. A file's path ends in
 * its extension and can be shown and played like any address, until the app ends.
 */
export const keepFile = (file: Blob, extension: string) =>
  `${URL.createObjectURL(file)}#${extension}`

/** Where a path names a file of the phone, some callers write the scheme of files before it. */
const addressOf = (path: string) => path.replace(/^file:\/\/\/?/, '').replace(/#.*/, '')

export const extensionOf = (path: string) => /\.\w+$/.exec(path)?.[0] ?? ''

/** Rejects when the file is gone. */
export const readFile = async (path: string): Promise<Blob> =>
  (await fetch(addressOf(path)).catch(failAs('unavailable'))).blob()

/** Frees what the file takes up. */
export const deleteFile = (path: string) => URL.revokeObjectURL(addressOf(path))
