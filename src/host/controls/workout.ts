import type { Facility } from '../frame/control'

export default {
  area: 'sport',
  controls: [
    { label: '今日步数', field: 'steps', type: 'number' },
    { label: '定位精度（米）', field: 'accuracy', type: 'number' },
    { label: '不受电池优化限制', toggle: 'batteryExempt' },
  ],
} satisfies Facility
