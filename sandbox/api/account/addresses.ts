import {
  defaultAd,
  getList,
  remove,
  submit,
  addressFor,
  type Address,
  type AddressType,
} from '../../../src/api/address'
import { answer, page, refuse } from '../../answer'
import {
  addressesOfType,
  makeDefault,
  removeAddress,
  saveAddress,
} from '../../world/account/addresses'
import { districtAt, pointIn, type Point } from '../../world/shell/regions'

const gone = '地址不存在或已删除'

answer(getList, ({ query, user }) =>
  page(addressesOfType(user.id, Number(query.type) as AddressType), { size: 99, ...query }),
)

/** Whether the place on the map, from which a coach's fare is worked out, is where the words say. */
function isWhereItSays({ cityCode, fullAddressName }: Omit<Address, 'id'>, place: Point) {
  const district = districtAt(place)
  return district?.code === cityCode && fullAddressName.includes(district.name)
}

answer(submit, ({ body, user }) => {
  const type = Number(body.type) as AddressType
  const place = pointIn(body)
  if (!body.detail || !/^\d{6}$/.test(body.cityCode) || !place) refuse('请填写完整的地址')
  if (type === addressFor.coach && !isWhereItSays(body, place))
    refuse('地址与地图上的位置不符，请重新选择')
  if (type === addressFor.parcels && !(body.realName && body.phone))
    refuse('请填写收货人和手机号码')
  const isDefault = Number(body.isDefault) === 0 ? 0 : 1
  const saved = saveAddress(user.id, { ...body, type, isDefault })
  return { id: saved?.id ?? refuse(gone) }
})

answer(defaultAd, ({ query, user }) => {
  if (!makeDefault(user.id, query.newId)) refuse(gone)
})

answer(remove, ({ query, user }) => {
  if (!removeAddress(user.id, query.id)) refuse(gone)
})
