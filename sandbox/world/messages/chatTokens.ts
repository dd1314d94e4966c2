import { randomUUID } from 'node:crypto'
import { accountByToken } from '../account/accounts'
import { seeded } from '../state'

/** Secrets that prove an account to a service. Each login has its own, which ends with it. */
function secrets() {
  const logins = seeded(() => new Map<string, string>())
  return {
    of(login: string) {
      const known = [...logins()].find(([, owner]) => owner === login)?.[0]
      const secret = known ?? randomUUID()
      logins().set(secret, login)
      return secret
    },
    /** Also after its login; a world that began anew has forgotten it. */
    isKnown: (secret: unknown) => logins().has(String(secret)),
    ownerOf: (secret: unknown) => accountByToken(logins().get(String(secret)) ?? ''),
  }
}

/** For the messaging service. */
export const chatTokens = secrets()
/** For the chats of live rooms. */
export const roomSignatures = secrets()
