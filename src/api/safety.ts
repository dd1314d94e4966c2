import { get } from './endpoint'

/** An article of the safety centre. */
export interface SafetyArticle {
  id: string
  /** The cover picture. */
  banner: string
  title?: string
  subtitle?: string
}

/** Sends the emergency contacts a text message with the user's place. */
export const textMessage = get<
  {
    address: string
    /** The contacts' numbers, joined by ",". */
    emergencyPhone: string
    /** Missing without the real-name check. */
    realName?: string
    userPhone: string
  },
  void
>('/qen-resource/sms/endpoint/emergency/send-message', { writes: true })

/** The articles of the safety centre. */
export const getSecurityCenterList = get<{ port: 1 }, SafetyArticle[]>(
  '/qen-basic-resource/api/banner/list',
)

/** One article, its text as Base64 of HTML in UTF-8. */
export const getSecurityCenterDetail = get<{ id: string }, SafetyArticle & { content: string }>(
  '/qen-basic-resource/api/banner/detail',
)
