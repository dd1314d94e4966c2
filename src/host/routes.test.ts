/** The type check runs these: it fails on a line that compiles although it must not. */
import { ref } from 'vue'
import { expectTypeOf, it } from 'vitest'
import type { Route } from '@/app.config'
import type * as phone from './pages'

it('knows every route that an area declares', () => {
  expectTypeOf<Exclude<keyof phone.Queries | keyof phone.Published, Route>>().toBeNever()
})

const detail = 'subPackages/order/doorDetail'

export function wrongWaysToOpen({ push, replace, relaunch }: typeof phone) {
  void push(detail, { orderNumber: '1' })
  // @ts-expect-error an unknown route
  void push('subPackages/nowhere')
  // @ts-expect-error a misspelt field
  void push('subPackages/order/orderPersonInfo', { orderNumbr: '1' })
  const query = { orderNumber: '1', coachID: '2' }
  // @ts-expect-error a misspelt field, in a variable
  void replace('subPackages/order/orderPersonInfo', query)
  // @ts-expect-error no query, where one is needed
  void relaunch(detail)
  // @ts-expect-error a number for an id
  void push(detail, { orderNumber: 1 })
  // @ts-expect-error a query for a route that declares none
  void push('subPackages/coachOrUser/cityList', { id: '1' })
}

export function wrongWaysToRead({ below, onLoad }: typeof phone) {
  onLoad<typeof detail>((query) => {
    expectTypeOf(query.orderNumber).toEqualTypeOf<string | undefined>()
    // @ts-expect-error a misspelt field
    void query.orderNumbr
  })
  // @ts-expect-error a page that doesn't name itself has no query
  onLoad((query) => query.orderNumber)
  const order = below(
    'subPackages/coachOrUser/freeCreateOrder',
    'subPackages/coachOrUser/gymCreateOrder',
  )
  // @ts-expect-error only one of the two publishes it
  order?.getFare()
}

export function wrongWaysToPublish(
  expose: (state: phone.Publishes<'subPackages/order/orders/field'>) => void,
) {
  expose({ coachList: ref([]) })
  // @ts-expect-error left out
  expose({})
  // @ts-expect-error no ref: what another page writes would be lost
  expose({ coachList: [] })
}
