/** What the user tells about themselves: one living record for all pages that show or change it. */
import { shallowReactive } from 'vue'
import { personalData, personalDatau, type PersonalData } from '@/api/mine'
import { profileSaved } from '@/common/profile'
import { onLoginChange, stayIn } from '@/config/login'
import { answered, ignoreFailure } from '@/host/failure'
import { getStored, setStored } from '@/host/storage'

declare module '@/host/storage' {
  interface Stored {
    /** As the backend last had it. */
    personalData: PersonalData
  }
}

/** What is still on its way to the backend shows already. */
const changesUnderWay = shallowReactive(new Set<Partial<PersonalData>>())

/** Whatever else shows the same fields shows them so, too. */
export const withChanges = <Fields extends object>(known?: Fields): Fields | undefined =>
  known && Object.assign({}, known, ...changesUnderWay)

export const personalRecord = () => withChanges(getStored('personalData') || undefined)

let latest: Promise<unknown> = Promise.resolve()

onLoginChange(() => {
  changesUnderWay.clear()
  latest = Promise.resolve()
})

/**
 * For all that reads or saves measures, sex, name or portrait. The backend takes such a record only
 * whole, so each save must know what the one before it has changed.
 */
export function inTurn<Reply>(ask: () => Promise<Reply>) {
  const login = getStored('token')
  const reply = latest.then(() => {
    stayIn(login)
    return ask()
  })
  latest = reply.catch(ignoreFailure)
  return reply
}

async function fetchRecord() {
  const record = answered(await personalData())
  setStored('personalData', record)
  return record
}

export const refreshPersonalData = () => inTurn(fetchRecord)

/** Lays the fields over the latest record and saves it. They show at once, and until it fails. */
export async function changePersonalData(fields: Partial<PersonalData>) {
  changesUnderWay.add(fields)
  try {
    await inTurn(async () => {
      const record = { ...(await fetchRecord()), ...fields }
      await personalDatau(record)
      setStored('personalData', record)
      const { userName: name, avatar, sex, height, weight } = record
      profileSaved({ name, nickName: name, avatar, sex, height, weight })
    })
  } catch (error) {
    // Without an answer it may have been saved all the same.
    refreshPersonalData().catch(ignoreFailure)
    throw error
  } finally {
    changesUnderWay.delete(fields)
  }
}
