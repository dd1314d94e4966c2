import { isTab } from '@/app.config'
import { storedUser } from '@/common/profile'
import { parseAddress } from '@/host/address'
import { launch } from '@/host/lifecycle'
import { pushAddress, switchTab } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'

/** Opens the page that a "sorvek://" link names, for a user whose first run is over. */
export function checkArguments() {
  const user = storedUser()
  if (!getStored('oneOpen') || !(user.id || user.user_id) || !user.sex) return
  if (launch.launcher !== 'scheme') return
  const address = `/${launch.arguments.split('//').slice(1).join('//')}`
  setTimeout(() => openLinkedPage(address), 10)
}

async function openLinkedPage(address: string) {
  const target = parseAddress(address)
  // One link at a time: a second one during the navigation is dropped.
  if (!target || getStored('schemeOpenApp')) return
  setStored('schemeOpenApp', true)
  const { route } = target.config
  await (isTab(route) ? switchTab(route) : pushAddress(address))
  setStored('schemeOpenApp', false)
}
