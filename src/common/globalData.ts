import { createPlayer } from '@/host/audio'
import { createChatRooms } from '@/host/chatRooms'
import { createOverlay, type Overlay } from '@/host/overlays'
import { settings } from '@/settings'

/** What pages of many areas share beside the store. */
export const globalData = {
  /** The two buttons of the app's dialogs. */
  buttonStyle: {
    background: 'var(--primary-gradient)',
    height: '0.8rem',
    color: 'var(--white)',
  },
  buttonEmpty: {
    background: 'var(--white)',
    height: '0.8rem',
    color: 'var(--primary)',
    border: '1px solid var(--primary)',
  },
  /** Sent with reverse geocoding and static maps. */
  akey: settings.mapKey,
  /** The chats of live rooms. */
  _tim: createChatRooms(settings.AppIdIm),
  /** The stream of the class that was opened last, and that class. */
  liveUrl: '',
  liveId: '',
  /** The one player of the sport pages' music. */
  museic: createPlayer(),
  /** The phone's recorder, from the first lesson that is recorded. */
  plug: undefined as typeof import('@/host/recorder') | undefined,

  // Full-screen notices above all pages: the dimming layer and the card of each.
  /** Tab pages hold back their own prompts while it is visible. */
  appUpdateMaskLayer: createOverlay(),
  appUpdatePopupView: undefined as Overlay | undefined,
  userEvaluationMaskLayer: createOverlay(),
  userEvaluationPopupView: undefined as Overlay | undefined,
  systemTimeMaskLayer: createOverlay(),
  systemTimePopupView: undefined as Overlay | undefined,
}
