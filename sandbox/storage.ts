import { createHmac, randomUUID } from 'node:crypto'
import type { UploadCredential } from '../src/api/common'
import { isInert, type StoredFile } from './media'
import { now, seeded } from './world/state'

/** The object storage's stand-in: what was uploaded, by its path. */
export const uploads = seeded(() => new Map<string, StoredFile>())

/** Whether an address that a call names is that of an upload. */
export const isStored = (address: string) =>
  address.startsWith('/storage/') && uploads().has(address.slice('/storage/'.length))

/** Credentials that are still good, by their access key. */
const credentials = seeded(() => new Map<string, UploadCredential & { validUntil: number }>())
const validFor = 15 * 60_000

/** Lets the app store one file in a folder. */
export function issueCredential(folder: string): UploadCredential {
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
  credentials().set(credential.accessKey, { ...credential, validUntil: now() + validFor })
  return credential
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

  const credential = credentials().get(text('AccessKeyID'))
  if (!credential || credential.validUntil < now()) return 403
  const signature = createHmac('sha1', credential.secretKey).update(text('policy')).digest('base64')
  const isAllowed =
    text('signature') === signature &&
    text('x-obs-security-token') === credential.securityToken &&
    policy.until > now() &&
    policy.rules.every(({ field, allows }) =>
      allows(field === 'bucket' ? credential.bucketname : text(field)),
    ) &&
    // The sender writes the policy, so it is the credential that says which file this may be.
    text('key').replace(/\.\w+$/, '') === `${credential.objectname}/${credential.filename}`
  if (!isAllowed) return 403
  if (!isInert(text('content-type'))) return 415

  const body = new Uint8Array(await file.arrayBuffer())
  uploads().set(text('key'), { body, type: text('content-type') })
  return 204
}
