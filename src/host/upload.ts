import { app } from '@/app.config'
import { extensionOf, readFile } from './files'
import { request, type Reply } from './network'

export interface Upload {
  url: string
  /** The local path of the file. */
  path: string
  /** Sent before the file, in their order. */
  fields: Record<string, string>
  boundary: string
}

/** Bytes a ms of a line that is slow, and still good for something. */
const slowest = 50

/** Posts a file as a browser's form does. Settles with any reply; rejects when none arrives. */
export async function uploadFile({ url, path, fields, boundary }: Upload): Promise<Reply> {
  const part = (disposition: string) =>
    `--${boundary}\r\nContent-Disposition: form-data; ${disposition}\r\n`
  const texts = Object.entries(fields).map(
    ([name, value]) => `${part(`name="${name}"`)}\r\n${value}\r\n`,
  )
  const head = part(`name="file"; filename="file${extensionOf(path)}"`)
  const file = await readFile(path)
  return request({
    url,
    method: 'POST',
    header: { 'Content-Type': `multipart/form-data; boundary=${boundary}` },
    timeout: app.timeout + file.size / slowest,
    isPatient: true,
    mayRepeat: true,
    data: new Blob([
      ...texts,
      `${head}Content-Type: application/octet-stream\r\n\r\n`,
      file,
      `\r\n--${boundary}--\r\n`,
    ]),
  })
}
