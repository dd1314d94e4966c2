import { backing } from './backing'
import { copyText } from './clipboard'
import { addControls, device, leavesPhone } from './device'
import { failAs, Failure, ignoreFailure } from './failure'
import { extensionOf, readFile } from './files'
import { askUser, toast } from './overlays'

/** In WeChat: a chat, or the timeline. */
export type ShareScene = 'WXSceneSession' | 'WXSceneTimeline'

/** A web page as a card. */
export interface WebShare {
  scene: ShareScene
  href: string
  title: string
  summary: string
  imageUrl: string
}

const confirmations: Record<ShareScene, string> = {
  WXSceneSession: '已分享给微信好友',
  WXSceneTimeline: '已分享到朋友圈',
}

declare module './device' {
  interface Device {
    /** Without it, nothing can be shared to a chat or the timeline. */
    hasWeChat: boolean
  }
}
addControls({ hasWeChat: true })

/** The `code` of the failure on a phone without WeChat. */
export const noWeChat = -8

function needWeChat() {
  if (!device.hasWeChat) throw new Failure('unavailable', 'share:fail', { code: noWeChat })
}

const sharing = backing({
  simulated: {
    async page(card: WebShare) {
      needWeChat()
      leavesPhone('share', card)
      toast(confirmations[card.scene])
    },
    async picture(file: string, scene?: ShareScene) {
      if (scene) needWeChat()
      leavesPhone('sharedPicture', { scene, file })
      if (scene) toast(confirmations[scene])
    },
  },
  // A browser can't name the app to share with: the phone's own sheet offers WeChat among them.
  real: {
    async page({ title, summary: text, href: url }) {
      if (navigator.share) return navigator.share({ title, text, url }).catch(failAs('unavailable'))
      await copyText(`${title} ${url}`)
      toast('链接已复制，去微信粘贴吧')
    },
    async picture(file) {
      const content = await readFile(file)
      const name = `sorvek${extensionOf(file) || '.png'}`
      const files = [new File([content], name, { type: content.type })]
      if (!navigator.canShare?.({ files })) return toast('请保存图片后再分享')
      // The sheet opens only just after a tap, and drawing the picture may have used that up.
      if (navigator.userActivation?.isActive === false) {
        if (!(await askUser({ title: '图片已生成', confirmText: '去分享' }))) return
      }
      await navigator.share({ files }).catch(failAs('unavailable'))
    },
  },
})

/** Whoever gets the card is on another phone. */
const absolute = (address: string) => new URL(address, location.href).href

/** Hands a web page to WeChat, just after a tap. Rejects when the user thinks better of it. */
export const shareWebPage = (card: WebShare) =>
  sharing.page({ ...card, href: absolute(card.href), imageUrl: absolute(card.imageUrl) })

/** Hands a picture of the phone to WeChat. Rejects when it isn't shared. */
export const shareWeixinImage = (file: string, scene: ShareScene) => sharing.picture(file, scene)

/** Offers a picture to other apps. */
export const sharePicture = (file: string) => void sharing.picture(file).catch(ignoreFailure)
