import { indexPageClick } from '@/common/usage'
import { push, type PlainRoute } from '@/host/pages'

/** Reports the tap under its code, and opens the page. */
export function enter(code: string, route: PlainRoute) {
  indexPageClick(code)
  void push(route)
}
