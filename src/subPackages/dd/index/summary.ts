import type { DriftNoteChat } from '@/api/driftNotes'

type Latest = Pick<DriftNoteChat, 'txt' | 'txtMsg' | 'imgMsg' | 'audioMsg' | 'videoMsg'>

/** What a row says of its latest message. */
export const summaryOf = ({ txt, txtMsg, imgMsg, audioMsg, videoMsg }: Latest) =>
  txt ||
  txtMsg ||
  (imgMsg && '[图片消息]') ||
  (audioMsg && '[语音消息]') ||
  (videoMsg && '[视频消息]') ||
  ''
