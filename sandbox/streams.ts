import { setTimeout as wait } from 'node:timers/promises'
import { isKeyFrame, readClip } from '../artwork/clips/mp4'

/** Live pictures: a clip of the artwork, sent round and round as an HTTP-FLV stream. */

/** Where the clip `world/clips/<seed>.mp4` is on air. */
export const streamOf = (seed: string) => `/files/streams/${seed}.flv`

/** "FLV", version 1, only video. */
const opening = Buffer.from([0x46, 0x4c, 0x56, 1, 1, 0, 0, 0, 9, 0, 0, 0, 0])
const packets = { config: [0x17, 0], keyFrame: [0x17, 1], frame: [0x27, 1] }

function videoTag(packet: keyof typeof packets, ms: number, data: Buffer) {
  const tag = Buffer.alloc(20 + data.length)
  tag[0] = 9
  tag.writeUIntBE(5 + data.length, 1, 3)
  tag.writeUIntBE(ms & 0xffffff, 4, 3)
  tag[7] = ms >>> 24
  tag.set(packets[packet], 11)
  tag.set(data, 16)
  tag.writeUInt32BE(tag.length - 4, tag.length - 4)
  return tag
}

/** Ms that are sent ahead of their time, so that a player starts at once and outlasts a hitch. */
const lead = 1500
const framesAtOnce = 6

let open = 0
export const openStreams = () => open

/** `hungUp` also tells of a phone that left before the first byte, which cancels nothing. */
export function endlessStream(clip: Uint8Array, frameRate: number, hungUp: AbortSignal) {
  const { config, frames } = readClip(Buffer.from(clip))
  const timeOf = (number: number) => Math.round((number * 1000) / frameRate)
  function tagOf(number: number) {
    const frame = frames[number % frames.length]
    return videoTag(isKeyFrame(frame) ? 'keyFrame' : 'frame', timeOf(number), frame)
  }

  const began = Date.now()
  let sent = 0
  let state: 'unread' | 'open' | 'closed' = 'unread'
  function cancel() {
    if (state === 'open') open--
    state = 'closed'
  }
  hungUp.addEventListener('abort', cancel)
  return new ReadableStream<Uint8Array>(
    {
      async pull(stream) {
        if (hungUp.aborted) return stream.close()
        if (state === 'unread') {
          state = 'open'
          open++
          return stream.enqueue(Buffer.concat([opening, videoTag('config', 0, config)]))
        }
        await wait(Math.max(began + timeOf(sent) - lead - Date.now(), 0))
        if (state === 'open')
          stream.enqueue(Buffer.concat(Array.from({ length: framesAtOnce }, () => tagOf(sent++))))
      },
      cancel,
    },
    { highWaterMark: 0 },
  )
}
