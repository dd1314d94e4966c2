import type { Facility } from '../frame/control'

export default {
  area: 'messages',
  controls: [
    {
      label: '按类型码推送通知',
      example: '9',
      act: (device, codeAndId) => device.notifyOf(codeAndId),
      hindrance: (_, codeAndId) => (/^\d+( |$)/.test(codeAndId) ? undefined : '请输入类型的编号'),
    },
  ],
} satisfies Facility
