import type Mpegts from 'mpegts.js'
import { failAs, Failure, failureOf } from '../failure'

/** Seconds that the picture may lag behind what has arrived, and is left behind after a jump. */
const lag = { most: 4, afterJump: 1 }

/** The library's own loader throws when it is hung up on while it connects. */
const loaderOf = ({ BaseLoader, LoaderStatus, LoaderErrors }: typeof Mpegts) =>
  class extends BaseLoader {
    line = new AbortController()

    constructor() {
      super('live-stream')
    }

    override async open({ url }: Mpegts.MediaSegment, { from }: Mpegts.Range) {
      const { signal } = this.line
      this._status = LoaderStatus.kConnecting
      try {
        const { ok, status, body } = await fetch(url!, { signal }).catch(failAs('noAnswer'))
        if (!ok || !body) throw new Failure('noAnswer', `The stream answers ${status}`)
        this._status = LoaderStatus.kBuffering
        const reader = body.getReader()
        const next = () => reader.read().catch(failAs('noAnswer'))
        let received = 0
        for (let part = await next(); !part.done; part = await next()) {
          if (signal.aborted) return
          const start = from + received
          received += part.value.byteLength
          this.onDataArrival(part.value.buffer as ArrayBuffer, start, received)
        }
        this._status = LoaderStatus.kComplete
        this.onComplete(from, from + received - 1)
      } catch (error) {
        if (signal.aborted) return
        this._status = LoaderStatus.kError
        this.onError(LoaderErrors.EXCEPTION as never, { code: -1, msg: failureOf(error).message })
      }
    }

    override abort() {
      this._status = LoaderStatus.kComplete
      this.line.abort()
    }

    override destroy() {
      this.abort()
      super.destroy()
    }
  }

/**
 * Loads `connect`, which feeds an HTTP-FLV stream into a video element and answers how to hang up.
 * Fails as `unavailable` in a browser that takes no such stream.
 */
export async function loadStreams() {
  const { default: mpegts } = await import('mpegts.js')
  if (!mpegts.getFeatureList().mseLivePlayback)
    throw new Failure('unavailable', 'The browser plays no live streams')
  // Its log would name the address, which may carry a key.
  mpegts.LoggingControl.enableAll = false

  return function connect(video: HTMLVideoElement, address: string, lost: () => void) {
    const player = mpegts.createPlayer(
      { type: 'flv', isLive: true, url: address },
      {
        customLoader: loaderOf(mpegts),
        enableStashBuffer: false,
        autoCleanupSourceBuffer: true,
        liveBufferLatencyChasing: true,
        liveBufferLatencyMaxLatency: lag.most,
        liveBufferLatencyMinRemain: lag.afterJump,
      },
    )
    player.on(mpegts.Events.ERROR, lost)
    player.on(mpegts.Events.LOADING_COMPLETE, lost)
    player.attachMediaElement(video)
    player.load()
    return () => player.destroy()
  }
}
