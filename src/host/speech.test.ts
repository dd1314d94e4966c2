// @vitest-environment happy-dom
import { afterEach, describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useSpeech } from './speech'

vi.useFakeTimers()
afterEach(() => vi.unstubAllGlobals())

function speaker(lang: string) {
  const uttered: { onend: () => void }[] = []
  vi.stubGlobal('SpeechSynthesisUtterance', class {})
  vi.stubGlobal('speechSynthesis', {
    getVoices: () => [{ lang }],
    speak: (utterance: (typeof uttered)[number]) => uttered.push(utterance),
    // Some browsers report what was cancelled as ended.
    cancel: () => uttered.at(-1)?.onend(),
  })
  const scope = effectScope()
  return { speech: scope.run(useSpeech)!, leave: () => scope.stop(), uttered, finished: vi.fn() }
}

describe.each([
  ['a voice that never tells its end', 'zh_CN', 1],
  ['no Mandarin voice', 'zh-HK', 0],
])('with %s', (_, lang, utterances) => {
  it('reports a text once', () => {
    const { speech, uttered, finished } = speaker(lang)
    speech.speak('开始', finished)
    expect(finished).not.toHaveBeenCalled()
    vi.runAllTimers()
    uttered[0]?.onend()
    expect(finished).toHaveBeenCalledOnce()
    expect(uttered).toHaveLength(utterances)
  })

  it('reports a text that the next cuts short, and none that is stopped or left', () => {
    const { speech, leave, finished } = speaker(lang)
    speech.speak('三', () => finished('三'))
    speech.speak('二', () => finished('二'))
    speech.stop()
    speech.speak('一', () => finished('一'))
    leave()
    vi.runAllTimers()
    expect(finished.mock.calls).toEqual([['三']])
  })
})

it('goes on as soon as the voice has ended', () => {
  const { speech, uttered, finished } = speaker('zh-CN')
  speech.speak('开始', finished)
  uttered[0].onend()
  expect(finished).toHaveBeenCalledOnce()
})
