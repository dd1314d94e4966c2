import type { Facility } from '../frame/control'

export default {
  area: 'phone',
  controls: [{ label: '已安装微信', toggle: 'hasWeChat', initial: true }],
} satisfies Facility
