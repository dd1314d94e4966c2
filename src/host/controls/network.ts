import type { Facility } from '../frame/control'

export default {
  area: 'phone',
  controls: [{ label: '网络', toggle: 'online' }],
} satisfies Facility
