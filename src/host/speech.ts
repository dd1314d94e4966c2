import { onScopeDispose } from 'vue'
import { leavesPhone } from './device'

// The browser's voice where it has a Mandarin one. Otherwise a text only takes the time that it
// would, and can be read beside the simulated phone.

export interface Speech {
  /** `onFinished` comes once: at the text's end, or when the next text cuts it short. */
  speak: (text: string, onFinished?: () => void) => void
  /** What is being spoken ends, and reports nothing. */
  stop: () => void
}

const engine = () => window.speechSynthesis as SpeechSynthesis | undefined

const mandarinVoice = () =>
  engine()
    ?.getVoices()
    .find(({ lang }) => /^(zh|cmn)([-_](CN|Hans|TW).*)?$/i.test(lang))

/** Ms at an ordinary pace. */
const timeToSay = (text: string) => 200 + text.length * 200

/** Call it at the tap that leads to speech: iOS lets a page speak only once it has begun at one. */
export function allowSpeech() {
  if (mandarinVoice()) engine()?.speak(new SpeechSynthesisUtterance(''))
}

/** The voice of a page, which falls silent with it. */
export function useSpeech(): Speech {
  let spoken: { finish: () => void; timer: ReturnType<typeof setTimeout> } | undefined
  // Browsers begin to load their voices when they are first asked for them.
  mandarinVoice()

  function stop() {
    if (!spoken) return
    clearTimeout(spoken.timer)
    spoken = undefined
    engine()?.cancel()
  }

  function speak(text: string, onFinished?: () => void) {
    while (spoken) spoken.finish()
    leavesPhone('speech', text)

    function finish() {
      if (spoken?.finish !== finish) return
      stop()
      onFinished?.()
    }
    const voice = mandarinVoice()
    // A browser may never tell of the end, as when it holds speech back.
    const patience = voice ? 2 * timeToSay(text) + 1000 : timeToSay(text)
    spoken = { finish, timer: setTimeout(finish, patience) }
    if (!voice) return
    const utterance = new SpeechSynthesisUtterance(text)
    engine()?.speak(Object.assign(utterance, { voice, lang: voice.lang, onend: finish }))
  }

  onScopeDispose(stop)
  return { speak, stop }
}
