import type { Facility } from '../frame/control'

export default {
  area: 'phone',
  controls: [
    {
      label: '系统询问权限时',
      choice: 'permissionAnswer',
      names: { ask: '由我回答', allow: '允许', refuse: '拒绝' },
    },
    { label: '忘记已授予的权限', act: (device) => device.forgetPermissions() },
  ],
} satisfies Facility
