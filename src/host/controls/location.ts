import { cities, pointAt } from '../cities'
import type { Facility } from '../frame/control'

export default {
  area: 'phone',
  controls: [
    { label: '定位服务', toggle: 'locationService' },
    { label: '定位信号', toggle: 'locationSignal' },
    {
      label: '移动到城市或坐标',
      example: '杭州',
      act: (device, place) => device.goTo(place),
      hindrance: (_, place) =>
        pointAt(place) ? undefined : `请输入${Object.keys(cities).join('、')}或「纬度,经度」`,
    },
  ],
} satisfies Facility
