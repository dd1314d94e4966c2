import type { Facility } from '../frame/control'

export default {
  area: 'phone',
  controls: [
    { label: '系统', choice: 'platform', names: { android: 'Android', ios: 'iOS' } },
    { label: '机型', choice: 'model', names: { phone: '手机', iPad: 'iPad' } },
    { label: 'Android API 级别', field: 'apiLevel', type: 'number' },
    { label: '横着拿手机', toggle: 'sideways' },
  ],
} satisfies Facility
