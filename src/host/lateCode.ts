/** Code that is loaded on use comes over the network, which may be dead by then. */
import { defineAsyncComponent, type AsyncComponentLoader, type Component } from 'vue'
import { isMissingCode } from './failure'
import { nextTry } from './line'
import { toast } from './overlays'

/** A component that is loaded when it is first shown, or as soon after as the network allows. */
export const lateComponent = <Loaded extends Component>(loader: AsyncComponentLoader<Loaded>) =>
  defineAsyncComponent<Loaded>({
    loader,
    onError: (error, retry, fail) => (isMissingCode(error) ? nextTry(3000).then(retry) : fail()),
  })

/** A tap whose code didn't arrive is no mistake of ours: the user is told, and may tap again. */
export function tellOfMissingCode() {
  function tell(event: Event, error: unknown) {
    if (!isMissingCode(error)) return
    event.preventDefault()
    toast('加载失败，请检查网络后重试')
  }
  addEventListener('error', (event) => tell(event, event.error))
  addEventListener('unhandledrejection', (event) => tell(event, event.reason))
}
