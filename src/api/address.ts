import { get, getOnce, postOnce } from './endpoint'
import type { PageResult, Position } from './model'

/** Whom it leads to the user. */
export const addressFor = { coach: 0, parcels: 1 } as const
export type AddressType = (typeof addressFor)[keyof typeof addressFor]

export interface Address extends Position {
  id: string
  type: AddressType
  /** The receiver of parcels. */
  realName?: string
  phone?: string
  /** Province, city and district, joined by blanks. The city may be missing between them. */
  name: string
  province: string
  city: string
  district: string
  /** House number, building, village. */
  detail: string
  /** `name`, a blank and the place picked on the map. */
  fullAddressName: string
  /** Of the district. */
  cityCode: string
  /** 0: the default of its type. May come as text. */
  isDefault: 0 | 1 | '0' | '1'
}

/** The user's addresses of one type. */
export const getList = get<{ type: AddressType; size?: number }, PageResult<Address>>(
  '/qen-user/api/address/list',
)

/** Deletes an address. */
export const remove = getOnce<{ id: string }, void>('/qen-user/api/address/remove')

/** Saves an address: a new one without `id`. */
export const submit = postOnce<Omit<Address, 'id'> & { id?: string }, Pick<Address, 'id'>>(
  '/qen-user/api/address/submit',
)

/** Makes an address the default of its type. */
export const defaultAd = get<{ newId: string; type: AddressType }, void>(
  '/qen-user/api/address/default',
  { writes: true },
)
