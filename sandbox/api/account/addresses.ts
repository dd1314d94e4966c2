import {
  defaultAd,
  getList,
  remove,
  submit,
  addressFor,
  type AddressType,
} from '../../../src/api/address'
import { answer, page, refuse } from '../../answer'
import {
  addressesOfType,
  makeDefault,
  removeAddress,
  saveAddress,
} from '../../world/account/addresses'
import { pointIn } from '../../world/shell/regions'

const gone = '地址不存在或已删除'

answer(getList, ({ query, user }) =>
  page(addressesOfType(user.id, Number(query.type) as AddressType), { size: 99, ...query }),
)

answer(submit, ({ body, user }) => {
  const type = Number(body.type) as AddressType
  if (!body.detail || !/^\d{6}$/.test(body.cityCode) || !pointIn(body)) {
    refuse('请填写完整的地址')
  }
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
