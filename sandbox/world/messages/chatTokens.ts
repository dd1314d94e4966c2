import { randomUUID } from 'node:crypto'
import { seeded } from '../state'

/** Secrets that prove an account to a service. Each account keeps its own. */
function secrets() {
  const owners = seeded(() => new Map<string, string>())
  return {
    of(userId: string) {
      const known = [...owners()].find(([, owner]) => owner === userId)?.[0]
      const secret = known ?? randomUUID()
      owners().set(secret, userId)
      return secret
    },
    ownerOf: (secret: unknown) => owners().get(String(secret)),
  }
}

/** For the messaging service. */
export const chatTokens = secrets()
/** For the chats of live rooms. */
export const roomSignatures = secrets()
