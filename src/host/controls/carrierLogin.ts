import type { Facility } from '../frame/control'

export default {
  area: 'account',
  controls: [
    { label: '本机号码', field: 'phoneNumber', type: 'text' },
    {
      label: '一键登录',
      choice: 'carrier',
      names: { '600000': '正常', '600010': '无法使用', '600020': '超时' },
    },
  ],
} satisfies Facility
