import { html } from 'hono/html'
import { colors, gradients } from '../../src/styles/tokens'
import { site, webPage } from '../h5'
import { giftDays } from '../world/account/invitations'

const style = `<style>
  body { min-height: 100vh; padding: 18vh 32px 0; text-align: center;
    background: linear-gradient(${colors.primarySoft}, ${colors.white} 50%); }
  img { width: 88px; height: 88px; }
  h1 { margin: 16px 0 6px; }
  p { color: ${colors.body}; }
  a { display: block; max-width: 320px; margin: 40px auto 12px; padding: 10px; color: ${colors.white};
    font-weight: 600; background: ${gradients.primaryGradient}; border-radius: 24px; }
</style>`

/**
 * The app's page that a link names. Its address stands unencoded, so all that follows "url=" is its
 * own. Nothing but a page of the app is opened.
 */
const linkedPage = (search: string) =>
  /[?&]url=sorvek(?:coach)?:\/\/([\w/-]+(?:\?.*)?)$/.exec(search)?.[1]

/** Where shared cards lead. */
for (const landing of ['invite-friends', 'invite-friends-coach']) {
  site.get(`/sorvek-wap/${landing}/index.html`, (context) => {
    const page = linkedPage(new URL(context.req.url).search)
    const body = html`<img src="/files/sorvek/login/logo.png" alt="" />
      <h1>${page ? '好友给你分享了新内容' : '好友邀请你一起运动'}</h1>
      <p>专业私教上门教，记录每一次进步</p>
      <a href="${page ? `/#/${page}` : '/'}">${page ? '打开 Sorvek 查看' : '打开 Sorvek'}</a>
      <small>注册时填写好友的邀请码，两人各得 ${giftDays} 天约教练特权</small>`
    return context.html(webPage('Sorvek', style + String(body)))
  })
}
