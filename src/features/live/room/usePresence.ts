import { backendSocket } from '@/api/track'
import { onUnload, usePage } from '@/host/pages'
import { openSocket } from '@/host/socket'

/**
 * Tells the backend every so many ms that the user is there, on one socket at a time, which opens
 * again after a loss. None outlives the page.
 */
export function usePresence(type: string, every: number, dataOf: () => object) {
  const { pageInterval, isOpen } = usePage()
  let end = () => {}
  const stop = () => end()
  onUnload(stop)

  function start() {
    stop()
    if (!isOpen()) return
    let stopTimer = () => {}
    const websock = openSocket(backendSocket, {
      opened() {
        const frame = { data: dataOf(), type }
        stopTimer = pageInterval(every, () => websock.send(frame))
      },
      received() {},
      lost: () => stopTimer(),
    })
    end = () => {
      stopTimer()
      websock.close()
    }
  }

  return { start, stop }
}
