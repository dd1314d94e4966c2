import type { Facility } from '../frame/control'

export default {
  area: 'phone',
  controls: [{ label: '软键盘高度', field: 'keyboard', type: 'number' }],
} satisfies Facility
