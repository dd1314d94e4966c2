// @vitest-environment phone
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { configureRequests } from '@/config/request'
import { keepFile } from '@/host/files'
import { notices } from '@/host/overlays'
import { setStored } from '@/host/storage'
import * as control from '../../sandbox/control'
import { sandboxWire } from '../../sandbox/wire'
import { accountByPhone, signIn } from '../../sandbox/world/account/accounts'
import { uploadToStorage } from './upload'

const wire = vi.fn(sandboxWire)

beforeEach(() => {
  vi.stubGlobal('fetch', wire)
  vi.spyOn(console, 'error').mockReturnValue()
  setActivePinia(createPinia())
  configureRequests()
  control.reset()
  setStored('token', signIn(accountByPhone('13800138000')!))
  notices.toast = ''
})

const storage = { method: 'POST', path: '/storage' } as const
const credentials = { method: 'GET', path: '/qen-resource/oss/security/credential' } as const
const upload = (extension: string, label = '修改头像') =>
  uploadToStorage(keepFile(new Blob([`a ${extension} file`]), extension), label)

it.each([
  ['.png', 'image/png'],
  ['.docx', 'application/msword'],
  ['.JPG', 'application/octet-stream'],
])('stores a %s file where everybody can read it', async (extension, type) => {
  const [{ fileNames }, other] = await Promise.all([upload(extension), upload(extension)])
  expect(fileNames).toMatch(new RegExp(`^/storage/avatars/[\\w-]+\\${extension}$`))
  expect(other.fileNames).not.toBe(fileNames)
  const stored = await fetch(fileNames)
  expect(await stored.text()).toBe(`a ${extension} file`)
  expect(stored.headers.get('content-type')).toContain(type)
})

it('rejects unless the storage has accepted the file', async () => {
  control.next(storage, { status: 503 })
  await expect(upload('.png')).rejects.toMatchObject({ kind: 'noAnswer', code: 503 })
  control.next(credentials, { refuse: '今日上传次数已用完' })
  await expect(upload('.png')).rejects.toBeDefined()
  expect(notices.toast).toBe('今日上传次数已用完')
  await expect(uploadToStorage('', '修改头像')).rejects.toThrow()
  expect(notices.toast).toBe('文件路径不能为空')
})

it.each([
  ['another signature', /(name="signature"\r\n\r\n)./, '$1!'],
  ['another credential', /(name="AccessKeyID"\r\n\r\n)./, '$1!'],
  ['more rights than its policy gives', 'public-read\r\n', 'public-read-write\r\n'],
])('is refused by the storage with %s', async (_, from, to) => {
  wire.mockImplementation(async (address, { body, ...options } = {}) => {
    const sent = body instanceof Blob ? (await body.text()).replace(from, to) : body
    return sandboxWire(address, { ...options, body: sent })
  })
  await expect(upload('.png')).rejects.toMatchObject({ code: 403 })
})
