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

/** Posts a file as a browser's form does. Settles with any reply; rejects when none arrives. */
export async function uploadFile({ url, path, fields, boundary }: Upload): Promise<Reply> {
  const part = (disposition: string) =>
    `--${boundary}\r\nContent-Disposition: form-data; ${disposition}\r\n`
  const texts = Object.entries(fields).map(
    ([name, value]) => `${part(`name="${name}"`)}\r\n${value}\r\n`,
  )
  const head = part(`name="file"; filename="file${extensionOf(path)}"`)
  return request({
    url,
    method: 'POST',
    header: { 'Content-Type': `multipart/form-data; boundary=${boundary}` },
    data: new Blob([
      ...texts,
      `${head}Content-Type: application/octet-stream\r\n\r\n`,
      await readFile(path),
      `\r\n--${boundary}--\r\n`,
    ]),
  })
}
