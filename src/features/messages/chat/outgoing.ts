/** What a user can write into a chat, and how each kind reaches the engine. */
import {
  sendImageMessage,
  sendLocationMessage,
  sendSightMessage,
  sendTextMessage,
  sendVoiceMessage,
  type ImSendRecord,
} from '@/chat/common'
import type { ImMessage } from '@/chat/messages'

export type Outgoing =
  | { kind: 'text'; content: string }
  | { kind: 'image'; filePath: string }
  | { kind: 'video' | 'voice'; filePath: string; duration: number }
  | { kind: 'location'; longitude: number; latitude: number; poiName: string }

/** A page's way to send. Answers whether the message stands in the chat already. */
export type SendMessage = (outgoing: Outgoing) => boolean

const pushTexts = {
  image: '[图片消息]',
  video: '[视频消息]',
  location: '[位置消息]',
  voice: '[语音消息]',
}

/** What a notification says of it. */
export const pushTextOf = (outgoing: Outgoing) =>
  outgoing.kind === 'text' ? outgoing.content : pushTexts[outgoing.kind]

type Told = (event: { message: ImMessage }) => void

/** `saved` brings the message as it stands in the chat from then on, `sent` its outcome. */
export function handOver(outgoing: Outgoing, record: ImSendRecord, saved: Told, sent: Told) {
  const file = { ...record, original: true }
  switch (outgoing.kind) {
    case 'text':
      return sendTextMessage({ ...record, ...outgoing }, saved, sent)
    case 'image':
      return sendImageMessage({ ...file, ...outgoing }, saved, sent)
    case 'video':
      return sendSightMessage({ ...file, ...outgoing }, saved, sent)
    case 'voice':
      return sendVoiceMessage({ ...file, ...outgoing }, saved, sent)
    case 'location':
      return sendLocationMessage({ ...record, ...outgoing }, saved, sent)
  }
}
