import type { Facility } from '../frame/control'

export default {
  area: 'sport',
  controls: [
    {
      label: '带着手机',
      choice: 'gait',
      names: {
        still: '不动',
        walk: '步行',
        jog: '慢跑',
        run: '快跑',
        ride: '骑行',
        treadmill: '跑步机',
      },
    },
    { label: '今日步数', field: 'steps', type: 'number', initial: 5962 },
    { label: '定位精度（米）', field: 'accuracy', type: 'number', initial: 6 },
    { label: '不受电池优化限制', toggle: 'batteryExempt', initial: true },
  ],
} satisfies Facility
