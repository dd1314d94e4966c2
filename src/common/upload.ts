import { hmac } from '@noble/hashes/hmac.js'
import { sha1 } from '@noble/hashes/legacy.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { getcredential, type UploadCredential } from '@/api/common'
import type { Call } from '@/api/endpoint'
import { app } from '@/app.config'
import { isUnanswered } from '@/config/keepTrying'
import { stayIn } from '@/config/login'
import { Failure } from '@/host/failure'
import { extensionOf } from '@/host/files'
import { nextTry } from '@/host/line'
import type { Reply } from '@/host/network'
import { toast } from '@/host/overlays'
import { getStored } from '@/host/storage'
import { uploadFile } from '@/host/upload'

export interface UploadResult {
  /** What the storage replied. */
  res: Reply
  /** The public address of the stored file. */
  fileNames: string
}

const contentTypes: Record<string, string> = {
  '.pdf': 'application/pdf',
  '.doc': 'application/msword',
  '.docx': 'application/msword',
  '.txt': 'text/plain',
  '.text': 'text/plain',
  '.jpg': 'image/jpeg',
  '.png': 'image/png',
}

const base64 = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))

/** What the storage lets this upload do, and the proof that the backend agreed to it. */
function signedPolicy({ securityToken, bucketname, secretKey }: UploadCredential) {
  const document = {
    expiration: '2099-12-20T12:00:00.000Z',
    conditions: [
      { 'x-obs-acl': 'public-read' },
      { 'x-obs-security-token': securityToken },
      { bucket: bucketname },
      ['starts-with', '$key', ''],
    ],
  }
  const policy = base64(utf8ToBytes(JSON.stringify(document)))
  const signature = base64(hmac(sha1, utf8ToBytes(secretKey), utf8ToBytes(policy)))
  return { policy, signature }
}

/** Ms until a file is tried again without an answer, or less where the line is back before. */
const pause = 10_000

/** Rather than of a service that is away or says no. */
const isOfTheLine = (error: unknown) =>
  isUnanswered(error) && (error.cause as Partial<Reply> | undefined)?.statusCode === undefined

/**
 * Stores one local file where everybody can read it, in the folder that the backend keeps for a
 * label such as "修改头像"; type 1 is a sound recording. Resolves when the storage has accepted the
 * file and rejects otherwise; what the user must know has been shown by then. A lost line only delays
 * it, for a minute at most.
 */
export async function uploadToStorage(...file: Parameters<typeof tryToStore>) {
  const login = getStored('token')
  const last = performance.now() + app.timeout
  for (;;) {
    try {
      return await tryToStore(...file)
    } catch (error) {
      if (!isOfTheLine(error) || performance.now() > last) throw error
    }
    await nextTry(pause)
    stayIn(login)
  }
}

/** The same for who tries again in a way of their own. */
export async function tryToStore(
  path: string,
  label: string,
  type: number | null = null,
  custom?: Call['custom'],
): Promise<UploadResult> {
  if (!path) {
    toast('文件路径不能为空')
    throw new Failure('unavailable', 'uploadFile:fail no path')
  }
  const credential = await getcredential({ params: { objectname: label, type }, custom })
  const { accessKey, accessDomain, objectname, filename, securityToken } = credential
  const extension = extensionOf(path)
  const key = `${objectname}/${filename}${extension}`
  const res = await uploadFile({
    url: accessDomain,
    path,
    boundary: '-9431149156168',
    fields: {
      AccessKeyID: accessKey,
      ...signedPolicy(credential),
      key,
      'content-type': contentTypes[extension] ?? '',
      'x-obs-acl': 'public-read',
      'x-obs-security-token': securityToken,
    },
  })
  if (res.statusCode < 200 || res.statusCode > 299) {
    throw new Failure('noAnswer', `uploadFile:fail ${res.statusCode}`, {
      code: res.statusCode,
      cause: res,
    })
  }
  return { res, fileNames: `${accessDomain}/${key}` }
}
