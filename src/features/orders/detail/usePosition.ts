import type { Position } from '@/api/model'
import { ignoreFailure } from '@/host/failure'
import { locate } from '@/host/location'
import { onLoad, usePage } from '@/host/pages'

/** Where the phone is, asked once as the page opens. Both fields are empty until a fix has come. */
export function usePosition(onFix: () => void) {
  const position: Position = { latitude: '', longitude: '' }
  const { isOpen } = usePage()
  onLoad(async () => {
    const fix = await locate().catch(ignoreFailure)
    if (!fix || !isOpen()) return
    Object.assign(position, fix)
    onFix()
  })
  return position
}
