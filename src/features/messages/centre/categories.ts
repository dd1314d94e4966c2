import type { NoticeCategory } from '@/api/message'

/** The categories of notices that the app knows by itself. */
export const noticeCategories: Partial<Record<NoticeCategory, { title: string; icon: string }>> = {
  1100: { title: '服务通知', icon: '3.5.1/msg7.png' },
  1200: { title: '系统通知', icon: 'message/img1.png' },
  1300: { title: '账户通知', icon: '3.5.1/msg6.png' },
  1400: { title: '交易物流', icon: '3.5.1/msg5.png' },
}
