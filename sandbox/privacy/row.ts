import type { Contract, EndpointInfo } from '../../src/api/endpoint'
import { demoUser } from '../world/account/accounts'

/** Whose records are asked for. */
export const owner = demoUser.id

type Some<Value> = Value extends object ? { [Field in keyof Value]?: Some<Value[Field]> } : Value

export interface Row {
  endpoint: EndpointInfo
  /** Makes the record where the world has none, and names it. `asker` is for the asker's own ids. */
  input: () => object | ((asker: string) => object)
  /** Where a stranger gets a reply too: the words that only the owner's holds. */
  secret?: string
  /** Where a stranger's call changes the stranger's own things: what it must leave alone. */
  guarded?: () => unknown
}

type Input<Query, Body> = Some<[Body] extends [undefined] ? Query : Body> & object

export const row = <Query, Body, Reply>(
  endpoint: EndpointInfo & Contract<Query, Body, Reply>,
  input: () => NoInfer<Input<Query, Body> | ((asker: string) => Input<Query, Body>)>,
  options: Pick<Row, 'secret' | 'guarded'> = {},
): Row => ({ endpoint, input, ...options })
