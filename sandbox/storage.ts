import { createHmac, randomUUID } from 'node:crypto'
import type { UploadCredential } from '../src/api/common'
import { isInert, type StoredFile } from './media'
import { now, seeded, tooMany } from './world/state'

interface Upload extends StoredFile {
  /** Who sent it. */
  owner?: string
}

/** The object storage's stand-in: what was uploaded, by its path. */
export const uploads = seeded(() => new Map<string, Upload>())

const megabyte = 1024 * 1024
export const mostInFile = 100 * megabyte
const mostInAll = 1000 * megabyte

/** Once there are too many, the oldest of whoever keeps the most give way. */
export function keepFile(key: string, file: Upload) {
  uploads().set(key, file)
  const files = [...uploads()].map(([name, { owner, body }]) => ({
    name,
    owner,
    size: body.length,
  }))
  for (const { name } of tooMany(files, mostInAll)) uploads().delete(name)
}

/** Whether an address that a call names is that of an upload. */
export const isStored = (address: string) =>
  address.startsWith('/storage/') && uploads().has(address.slice('/storage/'.length))

interface Credential extends UploadCredential {
  owner: string
  validUntil: number
  /** The one file that it was used for; a phone that got no reply sends that again. */
  key?: string
}

/** Credentials that are still good, by their access key. */
const credentials = seeded(() => new Map<string, Credential>())
const validFor = 15 * 60_000

/** Lets a user store one file in a folder. */
export function issueCredential(folder: string, owner: string): UploadCredential {
  const credential: UploadCredential = {
    accessKey: randomUUID(),
    secretKey: randomUUID(),
    securityToken: randomUUID(),
    endpoint: '/storage',
    accessDomain: '/storage',
    bucketname: 'sorvek',
    objectname: folder,
    filename: randomUUID(),
  }
  credentials().set(credential.accessKey, { ...credential, owner, validUntil: now() + validFor })
  return credential
}

function credentialFor(accessKey: string) {
  const credential = credentials().get(accessKey)
  return credential && credential.validUntil >= now() ? credential : undefined
}

/** Bytes of uploads on their way, by who sends them. */
const arriving = new Map<string, number>()
const mostArriving = 3 * mostInFile

/**
 * The form of an upload. Its credential comes first: without a good one no more of it is read, and
 * of a file that is too large no more than it may have.
 */
export async function formIn({ body, headers }: Request): Promise<FormData | undefined> {
  const reader = body?.getReader()
  if (!reader) return undefined
  const named = /name="AccessKeyID"\r\n\r\n([\w-]+)\r\n/
  let [start, accessKey] = [Buffer.alloc(0), '']
  while (!accessKey && start.length < 4096) {
    const { value } = await reader.read()
    if (!value) break
    start = Buffer.concat([start, value])
    accessKey = named.exec(start.toString('latin1'))?.[1] ?? ''
  }
  const owner = credentialFor(accessKey)?.owner
  if (!owner) return undefined

  const count = (bytes: number) => void arriving.set(owner, (arriving.get(owner) ?? 0) + bytes)
  let size = start.length
  count(size)
  const whole = new ReadableStream<Uint8Array>({
    start: (form) => form.enqueue(start),
    async pull(form) {
      const { value } = await reader.read()
      size += value?.length ?? 0
      count(value?.length ?? 0)
      if (size > mostInFile || arriving.get(owner)! > mostArriving)
        form.error(new Error('The file is too large'))
      else if (value) form.enqueue(value)
      else form.close()
    },
  })
  const type = headers.get('content-type') ?? ''
  return new Response(whole, { headers: { 'Content-Type': type } })
    .formData()
    .catch(() => new FormData())
    .finally(() => count(-size))
}

type Condition = Record<string, string> | [match: string, field: string, value: string]

/** What a condition of the policy asks of one field of the form. */
function ruleOf(condition: Condition) {
  const [match, name, value] = Array.isArray(condition)
    ? condition
    : ['eq', ...Object.entries(condition)[0]]
  const wanted = String(value)
  return {
    field: name.replace(/^\$/, ''),
    allows: (text: string) => (match === 'starts-with' ? text.startsWith(wanted) : text === wanted),
  }
}

function parsePolicy(text: string) {
  try {
    const { expiration, conditions } = JSON.parse(Buffer.from(text, 'base64').toString()) as {
      expiration: string
      conditions: Condition[]
    }
    return { until: Date.parse(expiration), rules: conditions.map(ruleOf) }
  } catch {
    return undefined
  }
}

/** Takes an upload that a credential of the backend has signed. Answers the reply's status. */
export async function storeUpload(form: FormData): Promise<204 | 400 | 403 | 415> {
  const file = form.get('file')
  const text = (name: string) => String(form.get(name) ?? '')
  const policy = parsePolicy(text('policy'))
  if (!(file instanceof File) || !text('key') || !policy) return 400

  const credential = credentialFor(text('AccessKeyID'))
  if (!credential) return 403
  const signature = createHmac('sha1', credential.secretKey).update(text('policy')).digest('base64')
  const isAllowed =
    text('signature') === signature &&
    text('x-obs-security-token') === credential.securityToken &&
    policy.until > now() &&
    policy.rules.every(({ field, allows }) =>
      allows(field === 'bucket' ? credential.bucketname : text(field)),
    ) &&
    // The sender writes the policy, so it is the credential that says which file this may be.
    text('key').replace(/\.\w{1,10}$/, '') === `${credential.objectname}/${credential.filename}`
  if (!isAllowed) return 403
  if (!isInert(text('content-type'))) return 415

  credential.key ??= text('key')
  if (credential.key !== text('key')) return 403
  const body = new Uint8Array(await file.arrayBuffer())
  keepFile(credential.key, { body, type: text('content-type'), owner: credential.owner })
  return 204
}
