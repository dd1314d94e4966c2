import { Failure } from '../failure'

/** Seconds that the picture may lag behind what has arrived, and is left behind after a jump. */
const lag = { most: 4, afterJump: 1 }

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
