import type { BrowserContext, Page } from '@playwright/test'
import type { Stored, StoredValues } from '../src/host/storage.ts'

/** What the app has stored once this number has signed in and its profile was read. */
export async function signedIn(origin: string, phone = '13800138000') {
  const query = new URLSearchParams({
    grant_type: 'verify',
    platform: 'app',
    code: 'aliyun',
    scope: 'all',
    token: `sim-${phone}`,
  })
  const login = await fetch(`${origin}/qen-auth/oauth/token?${query}`, { method: 'POST' })
  const reply = (await login.json()) as { access_token: string; detail: { rongToken: string } }
  const profile = await fetch(`${origin}/qen-user/user/userInfoByAuth`, {
    headers: { 'bv-Auth': `bearer ${reply.access_token}` },
  })
  const { data: userInfo } = (await profile.json()) as { data: Stored['userInfo'] }
  return {
    ...firstRunDone,
    hiddenNewGuidance: true,
    token: reply.access_token,
    rongCloudToken: reply.detail.rongToken,
    userInfo,
  }
}

/** What the guide leaves behind. */
export const firstRunDone = { oneOpen: true, clickAgree: true }

let writes = 0

/** Writes the app's storage before it starts. */
export const storeFirst = (browser: BrowserContext | Page, values: StoredValues) =>
  browser.addInitScript(
    ([write, entries]) => {
      // Once: what the app stores later must outlive a reload.
      if (self !== top || location.protocol === 'about:' || sessionStorage.getItem(write)) return
      sessionStorage.setItem(write, 'done')
      for (const [key, value] of entries) localStorage.setItem(`app:${key}`, JSON.stringify(value))
    },
    [`stored-${++writes}`, Object.entries(values)] as const,
  )
