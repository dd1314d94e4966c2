import type { Facility } from '../frame/control'

export default {
  area: 'messages',
  controls: [
    {
      label: '按类型码推送通知',
      example: '9',
      act: (device, codeAndId) => device.notifyOf(codeAndId),
    },
  ],
} satisfies Facility
