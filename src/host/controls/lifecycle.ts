import type { Facility } from '../frame/control'
import { getStored } from '../storage'

export default {
  area: 'phone',
  controls: [
    { label: '返回', act: (device) => device.back() },
    { label: '切到后台', act: (device) => device.background() },
    { label: '回到前台', act: (device) => device.foreground() },
    {
      label: '打开链接',
      example: 'sorvek://subPackages/order/orderPersonInfo',
      act: (device, link) => device.openLink(link),
      hindrance: () => (getStored('token') ? undefined : '请先在手机上登录'),
    },
  ],
} satisfies Facility
