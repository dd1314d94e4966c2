import { isTab } from '@/app.config'
import { storedUser } from '@/common/profile'
import { parseAddress } from '@/host/address'
import { launch } from '@/host/lifecycle'
import { openFromOutside, pushAddress, switchTab } from '@/host/pages'
import { getStored, setStored } from '@/host/storage'
import { wait } from '@/host/wait'

/** Ms for which a link whose page is late keeps out the next one. */
const longest = 10_000

/** Opens the page that a "sorvek://" link names, for a user whose first run is over. */
export function checkArguments() {
  if (launch.launcher !== 'scheme') return
  const address = `/${launch.arguments.split('//').slice(1).join('//')}`
  setTimeout(() => openLinkedPage(address), 10)
}

function isFirstRunOver() {
  const user = storedUser()
  return Boolean(getStored('oneOpen') && (user.id || user.user_id) && user.sex)
}

async function openLinkedPage(address: string) {
  const target = parseAddress(address)
  // One link at a time: a second one during the navigation is dropped.
  if (!target || !isFirstRunOver() || getStored('schemeOpenApp')) return
  setStored('schemeOpenApp', true)
  const { route } = target.config
  const opened = openFromOutside(() => {
    // The login may have expired while the app started.
    if (!isFirstRunOver()) return
    return isTab(route) ? switchTab(route) : pushAddress(address)
  })
  await Promise.race([opened, wait(longest)])
  setStored('schemeOpenApp', false)
}
