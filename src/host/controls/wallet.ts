import type { Facility } from '../frame/control'

export default {
  area: 'pay',
  controls: [
    {
      label: '钱包',
      choice: 'wallet',
      names: { ask: '询问', pay: '支付', cancel: '取消', silent: '已付未报', fail: '打不开' },
    },
  ],
} satisfies Facility
