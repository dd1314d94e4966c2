import type { Facility } from '../frame/control'

export default {
  area: 'phone',
  controls: [{ label: '系统', choice: 'platform', names: { android: 'Android', ios: 'iOS' } }],
} satisfies Facility
