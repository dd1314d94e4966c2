/** The messaging engine's creation, and everything that a chat sends. */
import { userId as ownId } from '@/common/profile'
import { Failure } from '@/host/failure'
import type { ResultCode } from '@/host/im/engine'
import { messageKind, type ImMessage } from '@/host/im/message'
import { toast } from '@/host/overlays'
import { initIm } from './connect'
import {
  announceEngine,
  attempt,
  engineInited,
  holder,
  isFilled,
  toInteger,
  type Numeric,
} from './engine'
import { addListener } from './listener'
import { pairsOf } from './operation'
import { pushOptions } from './pushOptions'

type CompressionOption =
  | 'originalImageQuality'
  | 'originalImageMaxSize'
  | 'originalImageSize'
  | 'thumbnailQuality'
  | 'thumbnailMaxSize'
  | 'thumbnailMinSize'
  | 'sightCompressWidth'
  | 'sightCompressHeight'
  | 'locationThumbnailQuality'
  | 'locationThumbnailWidth'
  | 'locationThumbnailHeight'

/** Empty texts leave a choice to the engine. */
export type ImEngineOptions = {
  appKey: string
  naviServer?: string
  fileServer?: string
  statisticServer?: string
  kickReconnectDevice?: boolean
} & Partial<Record<CompressionOption, string>>

/** Creates the app's one engine. It is there a little later than this returns. */
export function create({
  appKey,
  naviServer = '',
  fileServer = '',
  statisticServer = '',
  kickReconnectDevice = false,
  ...compression
}: ImEngineOptions) {
  if (!appKey) return toast('appKey为空')
  const chosen = Object.entries(compression).filter(([, value]) => value !== '')
  const options = {
    naviServer,
    fileServer,
    statisticServer,
    kickReconnectDevice,
    compressOptions: Object.fromEntries(chosen),
    pushOptions,
    enablePush: true,
  }
  void attempt('create', async () => {
    const { createEngine } = await import('@/host/im/engine')
    holder.RCIMIWEngineInstance = await createEngine(appKey, options)
    addListener()
    // The first page asked for its connection before the engine stood.
    initIm()
    announceEngine()
  })
}

/** Ends the engine's life. */
export function destroy() {
  if (holder.RCIMIWEngineInstance?.destroy() === 0) holder.RCIMIWEngineInstance = undefined
}

/** A message to send. Pages fill in whom it goes to, who writes, and the fields of its kind. */
export interface ImSendRecord {
  conversationType: Numeric
  targetId: string
  channelId?: string
  /** Empty text for a message that doesn't name anybody. */
  userId?: string
  name?: string
  portrait?: string
  alias?: string
  /** A `ChatUserExtra` as JSON text. */
  userExtra?: string
  extra?: string
  /** The notification, which needs its text and its data, an `ImPushData` as JSON text. */
  pushTitle?: string
  pushContent?: string
  pushData?: string
}

interface TextFields {
  content: string
  /** Whom it mentions: 0 everybody, 1 the listed users. */
  mentionedType?: Numeric
  userIdList?: string
  mentionedContent?: string
  /** Two comma lists, paired by their positions. */
  keys?: string
  values?: string
}

interface FileFields {
  /** On the phone. */
  filePath: string
  original?: boolean
}

interface SightFields extends FileFields {
  duration: number
  /** `filePath` is the address of a video that was stored before. */
  isLine?: boolean
  size?: number
  fileName?: string
  thumbnailBase64String?: string
}

interface LocationFields {
  longitude: Numeric
  latitude: Numeric
  poiName: string
}

type Saved = (event: { message: ImMessage }) => void
type Sent = (event: { code: number; message: ImMessage }) => void

/** Where a message goes, as every creation begins. */
const target = ({ conversationType, targetId, channelId }: ImSendRecord) =>
  [toInteger(conversationType), targetId, channelId] as const

type Created = ImMessage | ResultCode | undefined
type Needs<Fields> = [keyof (ImSendRecord & Fields), string][]

const needsTarget: Needs<object> = [
  ['conversationType', '会话类型为空'],
  ['targetId', '会话Id为空'],
]

/**
 * A way to send one kind of message. `saved` comes first, with the message as it stands in the
 * chat from then on; `sent` brings it once more, sent or failed.
 */
function sender<Fields>(
  name: string,
  fill: (record: ImSendRecord & Fields) => Created,
  {
    needs = [],
    engineFirst = false,
    noAccount = '发送失败，请重新登录后再试',
  }: { needs?: Needs<Fields>; engineFirst?: boolean; noAccount?: string } = {},
) {
  return (record: ImSendRecord & Fields, saved?: Saved, sent?: Sent) =>
    void attempt(name, () => {
      if (engineFirst && !engineInited()) return
      if (!isFilled(record, [...needsTarget, ...needs]) || !engineInited()) return
      const message = fill(record)
      // A code: the engine refuses what it was given.
      if (typeof message === 'object') dispatch(message, record, saved, sent)
      else if (message === undefined) toast(noAccount)
    })
}

function dispatch(message: ImMessage, record: ImSendRecord, saved?: Saved, sent?: Sent) {
  const { userId, name, portrait, alias, userExtra, pushTitle, pushContent, pushData } = record
  if (userId) message.userInfo = { userId, name, portrait, alias, extra: userExtra }
  message.extra = record.extra
  // The engine learns whose it is at the account's first connection on this phone.
  message.senderUserId = ownId()
  if (pushContent && pushData) message.pushOptions = { pushTitle, pushContent, pushData }
  const engine = holder.RCIMIWEngineInstance!
  if (message.local) {
    engine.perform('sendMediaMessage', message, {
      onMediaMessageSaved: saved,
      onMediaMessageSent: sent,
    })
  } else {
    engine.perform('sendMessage', message, { onMessageSaved: saved, onMessageSent: sent })
  }
}

const createMessage = (operation: string, record: ImSendRecord, ...content: unknown[]) =>
  holder.RCIMIWEngineInstance!.createMessage(operation, ...target(record), ...content)

export const sendTextMessage = sender<TextFields>(
  'sendTextMessage',
  (record) => {
    const message = createMessage('createTextMessage', record, record.content)
    if (typeof message !== 'object') return message
    const { mentionedType, userIdList = '', mentionedContent, keys, values } = record
    if (mentionedType !== undefined && mentionedType !== '') {
      const type = toInteger(mentionedType)
      message.mentionedInfo = { type, userIdList: userIdList.split(','), mentionedContent }
    }
    if (keys && values) message.expansion = pairsOf(keys, values)
    return message
  },
  { needs: [['content', '发送文本为空']], noAccount: 'createTextMessage 失败' },
)

export const sendImageMessage = sender<FileFields>('sendImageMessage', (record) => {
  const message = createMessage('createImageMessage', record, record.filePath)
  if (typeof message === 'object') message.original = record.original
  return message
})

/** A video, from the phone or stored before. */
export const sendSightMessage = sender<SightFields>('sendSightMessage', (record) => {
  const { filePath, duration, isLine, size, fileName, thumbnailBase64String } = record
  if (!isLine) return createMessage('createSightMessage', record, filePath, duration)
  const [conversationType, targetId, channelId] = target(record)
  const stored = { remote: filePath, duration, size, name: fileName, thumbnailBase64String }
  return {
    messageType: messageKind.video,
    conversationType,
    targetId,
    channelId,
    ...stored,
  } as ImMessage
})

export const sendVoiceMessage = sender<FileFields & { duration: number }>(
  'sendVoiceMessage',
  (record) => createMessage('createVoiceMessage', record, record.filePath, record.duration),
  { engineFirst: true },
)

export const sendLocationMessage = sender<LocationFields>(
  'sendLocationMessage',
  (record) =>
    createMessage(
      'createLocationMessage',
      record,
      Number(record.longitude),
      Number(record.latitude),
      record.poiName,
      'file:///community/address.png',
    ),
  {
    engineFirst: true,
    needs: [
      ['longitude', '经度为空'],
      ['latitude', '纬度为空'],
      ['poiName', '位置信息空'],
    ],
  },
)

/** The message with this id, if there is one. Rejects when the engine can't tell. */
const messageById = (id: number) =>
  new Promise<ImMessage | undefined>((resolve, reject) => {
    const fail = (cause: unknown) =>
      reject(new Failure('noAnswer', 'getMessageById:fail', { cause }))
    const refused = holder.RCIMIWEngineInstance!.perform('getMessageById', id, {
      onSuccess: ({ t }: { t?: ImMessage }) => resolve(t),
      onError: fail,
    })
    if (refused) fail(refused)
  })

/** Tells a group that these messages, a comma list of ids, were read. */
export function sendGroupReadReceiptResponse(
  record: { targetId: string; channelId?: string; messageIds: string },
  done?: (outcome: { code: number; message: ImMessage }) => void,
) {
  if (!engineInited()) return
  void attempt('sendGroupReadReceiptResponse', async () => {
    const { targetId, channelId, messageIds } = record
    const isComplete = isFilled(record, [
      ['targetId', '会话 Id 为空'],
      ['messageIds', '消息 Id 为空'],
    ])
    if (!isComplete) return
    const found = await Promise.all(messageIds.split(',').map(toInteger).map(messageById))
    const messages = found.filter((message) => message !== undefined)
    if (!messages.length) return toast('未查询到 message')
    // The covers of a few videos would be more than the service takes.
    holder.RCIMIWEngineInstance!.perform(
      'sendGroupReadReceiptResponse',
      targetId,
      channelId,
      messages.map(({ messageId }) => ({ messageId })),
      { onGroupReadReceiptResponseSent: done },
    )
  })
}
