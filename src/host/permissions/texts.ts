import type { Permission } from '../permissions'

interface Texts {
  /** In the settings. */
  name: string
  /** What the system asks: "要允许“Sorvek”…吗？" */
  deed: string
  /** Why the installed app needs it. */
  purpose: string
  /** It can be used only while the app is open. */
  whileInUse?: boolean
}

export const texts: Record<Permission, Texts> = {
  location: {
    name: '位置信息',
    deed: '获取此设备的位置信息',
    purpose: '用于查找附近的教练，以及记录您的运动轨迹。',
    whileInUse: true,
  },
  motion: {
    name: '运动与健身',
    deed: '获取您的健身运动信息',
    purpose: '用于记录您的步数和运动数据。',
  },
  camera: {
    name: '相机',
    deed: '拍摄照片和录制视频',
    purpose: '用于拍摄照片和线上课程。',
    whileInUse: true,
  },
  album: {
    name: '照片和视频',
    deed: '访问此设备上的照片和视频',
    purpose: '用于选择要上传的照片，以及保存图片。',
  },
  microphone: {
    name: '麦克风',
    deed: '录制音频',
    purpose: '用于发送语音消息和课程录音。',
    whileInUse: true,
  },
  contacts: { name: '通讯录', deed: '访问您的通讯录', purpose: '用于联系教练。' },
  phone: { name: '电话', deed: '拨打电话', purpose: '用于联系教练和客服。' },
  phoneState: { name: '设备状态', deed: '读取移动网络和通话状态', purpose: '用于正常播放直播。' },
  calendar: { name: '日历', deed: '访问您的日历', purpose: '用于提醒您上课。' },
  reminders: { name: '提醒事项', deed: '访问您的提醒事项', purpose: '用于提醒您上课。' },
  notifications: { name: '通知', deed: '向您发送通知', purpose: '用于提醒您订单和消息。' },
}
