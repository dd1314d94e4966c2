import type { Facility } from '../frame/control'

export default {
  area: 'mine',
  controls: [
    {
      label: '出示二维码',
      example: '任意文字',
      act: (device, text) => (device.codeInSight = text),
    },
  ],
} satisfies Facility
