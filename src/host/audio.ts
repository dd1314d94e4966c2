import { onScopeDispose } from 'vue'
import { leavesPhone } from './device'
import { failAs, ignoreFailure } from './failure'

export interface Player {
  /** The address of the sound; empty: none. A new one waits for `play`. */
  src: string
  readonly isPlaying: boolean
  /** In seconds. The duration is 0 until the sound is loaded. */
  readonly currentTime: number
  readonly duration: number
  /** 1 is the sound's own pace. It holds for the next sound too. */
  rate: number
  play: () => void
  pause: () => void
  /** Pauses at the start. */
  stop: () => void
  /** To a second of the sound. */
  seek: (second: number) => void
  onPlay: (handler: () => void) => void
  /** By `pause`, `stop` or the phone, as for a call. The end of the sound is no pause. */
  onPause: (handler: () => void) => void
  /** Some times a second while it plays, and after `seek`. */
  onTimeUpdate: (handler: () => void) => void
  /** The sound was played to its end. Answers how to stop listening. */
  onEnded: (handler: () => void) => () => void
  /** The sound didn't arrive, or is none. */
  onFailed: (handler: () => void) => void
  /** Ends the sound and releases the player. */
  destroy: () => void
}

/** A player that lives until it is destroyed. */
export function createPlayer(address = ''): Player {
  const sound = new Audio()
  const player: Player = {
    get src() {
      return sound.getAttribute('src') ?? ''
    },
    set src(next) {
      if (next) sound.src = next
      else sound.removeAttribute('src')
      sound.load()
    },
    get isPlaying() {
      return !sound.paused && !sound.ended
    },
    get currentTime() {
      return sound.currentTime
    },
    get duration() {
      return sound.duration || 0
    },
    get rate() {
      return sound.playbackRate
    },
    set rate(next) {
      sound.playbackRate = sound.defaultPlaybackRate = next
    },
    play() {
      if (!player.src) return
      if (sound.error) sound.load()
      leavesPhone('sound', player.src)
      // A browser holds sounds back until the first tap, and a new source ends the one before.
      sound.play().catch(failAs('unavailable')).catch(ignoreFailure)
    },
    pause: () => sound.pause(),
    stop() {
      sound.pause()
      sound.currentTime = 0
    },
    seek: (second) => void (sound.currentTime = second),
    onPlay: (handler) => sound.addEventListener('play', handler),
    onPause: (handler) => sound.addEventListener('pause', () => sound.ended || handler()),
    onTimeUpdate: (handler) => sound.addEventListener('timeupdate', handler),
    onEnded(handler) {
      sound.addEventListener('ended', handler)
      return () => sound.removeEventListener('ended', handler)
    },
    onFailed: (handler) => sound.addEventListener('error', handler),
    destroy() {
      sound.pause()
      player.src = ''
    },
  }
  if (address) player.src = address
  return player
}

/** The player of a page or a component, which ends with it. */
export function usePlayer(address = '') {
  const player = createPlayer(address)
  onScopeDispose(player.destroy)
  return player
}

/** Plays a sound from its start to its end, whatever page is open. */
export function playOnce(address: string) {
  const player = createPlayer(address)
  player.onEnded(player.destroy)
  player.play()
}
