import type { VersionUpdateInfo } from '../../../src/api/common'
import { seeded } from '../state'

const newest = seeded<{ update: VersionUpdateInfo | null }>(() => ({ update: null }))

/** What is newer than the installed app. */
export const newerVersion = () => newest().update

export function release(update: VersionUpdateInfo) {
  newest().update = update
}
