import { X509Certificate } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { isIP } from 'node:net'
import { dirname } from 'node:path'
import { generate } from 'selfsigned'

export interface Certificate {
  key: string
  cert: string
  /** What a phone installs in order to trust it. */
  authority: string
}

const day = 86_400_000

/** The authority's key signs once and is forgotten: a phone that trusts it trusts nothing else. */
async function issue(hosts: string[]): Promise<Certificate> {
  const common = {
    keyType: 'ec',
    algorithm: 'sha256',
    // A phone's clock may be a little behind.
    notBeforeDate: new Date(Date.now() - day),
    notAfterDate: new Date(Date.now() + 90 * day),
  } as const
  const authority = await generate([{ name: 'commonName', value: 'Sorvek sandbox authority' }], {
    ...common,
    extensions: [
      { name: 'basicConstraints', cA: true, critical: true },
      { name: 'keyUsage', keyCertSign: true, critical: true },
    ],
  })
  const server = await generate([{ name: 'commonName', value: 'Sorvek sandbox' }], {
    ...common,
    ca: { key: authority.private, cert: authority.cert },
    extensions: [
      { name: 'basicConstraints', cA: false },
      { name: 'keyUsage', digitalSignature: true, critical: true },
      { name: 'extKeyUsage', serverAuth: true },
      {
        name: 'subjectAltName',
        altNames: hosts.map((host) =>
          isIP(host) ? { type: 7, ip: host } : { type: 2, value: host },
        ),
      },
    ],
  })
  return { key: server.private, cert: server.cert, authority: authority.cert }
}

function serves({ cert }: Certificate, hosts: string[]) {
  const x509 = new X509Certificate(cert)
  return (
    Date.parse(x509.validTo) > Date.now() + day &&
    hosts.every((host) => (isIP(host) ? x509.checkIP(host) : x509.checkHost(host)))
  )
}

/** For these names and addresses. It is kept in the file while it serves, so a phone accepts it once. */
export async function certificateFor(hosts: string[], file: string): Promise<Certificate> {
  const kept = existsSync(file) && (JSON.parse(readFileSync(file, 'utf8')) as Certificate)
  if (kept && serves(kept, hosts)) return kept
  const made = await issue(hosts)
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, JSON.stringify(made), { mode: 0o600 })
  return made
}
