import type { Facility } from '../frame/control'

export default {
  area: 'wallet',
  controls: [
    {
      label: 'App Store',
      choice: 'appStore',
      names: { ask: '询问', pay: '购买', cancel: '取消', fail: '失败', missing: '不可用' },
    },
    { label: '支付宝昵称', field: 'alipayName', type: 'text', initial: '迎风奔跑' },
  ],
} satisfies Facility
