/** What the app has stored once this number has signed in and its profile was read. */
export async function signedIn(origin: string, phone = '13800138000') {
  const query = new URLSearchParams({ grant_type: 'verify', token: `sim-${phone}` })
  const login = await fetch(`${origin}/qen-auth/oauth/token?${query}`, { method: 'POST' })
  const reply = (await login.json()) as { access_token: string; detail: { rongToken: string } }
  const profile = await fetch(`${origin}/qen-user/user/userInfoByAuth`, {
    headers: { 'bv-Auth': `bearer ${reply.access_token}` },
  })
  const { data: userInfo } = (await profile.json()) as { data: unknown }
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
