import type { NoticeCategory, NoticeRecord } from '@/api/message'

declare module '@/host/pages' {
  interface Queries {
    /** `name`: as the backend calls the category. */
    'subPackages/message/detail': { category: NoticeCategory; name?: string }
    'subPackages/message/auditing': { id: string }
    'subPackages/message/content': { id: string }
    /** The page takes everything from `info`. */
    'subPackages/message/coach': { info: NoticeRecord; coachId?: string; messageId?: string }
    /** `time`: the report's date; a time of day may follow it. */
    'subPackages/message/week': { time?: string }
    /** `id`: the coach's. */
    'subPackages/message/weekLook': { id: string; date?: string }
  }
}
