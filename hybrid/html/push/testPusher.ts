import type { settings } from '@/settings'

type Setup = typeof settings.webPush

/** What this page expects of the class that the library's script defines as `TXLivePusher`. */
export interface WebPusher {
  showPreview: (elementId: string, options: { muted: boolean }) => void
  startCamera: () => Promise<unknown>
  startMicrophone: () => Promise<unknown>
  startPush: (url: string) => Promise<unknown>
  /** Ends the push, and frees camera and microphone. */
  destroy: () => void
}
type Library = new () => WebPusher

const library = () => (window as { TXLivePusher?: Library }).TXLivePusher

/** The browser runs the script only if it has the expected hash. Undefined: it didn't run. */
export async function loadLibrary({ libraryUrl: src, libraryHash: integrity }: Setup) {
  if (library()) return library()
  const script = document.createElement('script')
  await new Promise((onload) => {
    Object.assign(script, { src, integrity, crossOrigin: 'anonymous', onload, onerror: onload })
    document.head.append(script)
  })
  script.remove()
  return library()
}

/** Answers how to begin a push, which takes the place of the one before. */
export function testPusher(setup: Setup, load: typeof loadLibrary, tell: (text: string) => void) {
  let pusher: WebPusher | undefined
  let isStarting = false

  async function start() {
    if (!Object.values(setup).every(Boolean)) return '未配置推流组件和推流地址，无法推流'
    const Pusher = await load(setup)
    if (!Pusher) return '推流组件加载失败，无法推流'
    pusher?.destroy()
    pusher = new Pusher()
    pusher.showPreview('local_video', { muted: true })
    const isOn =
      (await allSucceed(pusher.startCamera(), pusher.startMicrophone())) &&
      (await allSucceed(pusher.startPush(setup.pushUrl)))
    if (isOn) return '正在推流'
    pusher.destroy()
    pusher = undefined
    return '推流失败'
  }

  return async () => {
    if (isStarting) return
    isStarting = true
    tell(await start().finally(() => (isStarting = false)))
  }
}

const allSucceed = async (...steps: Promise<unknown>[]) =>
  (await Promise.allSettled(steps)).every(({ status }) => status === 'fulfilled')
