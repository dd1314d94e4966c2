import { colors, gradients } from '../../src/styles/tokens'
import { site, webPage } from '../h5'
import { activityCoupons, claimWith, standingWith } from '../world/rewards/couponActivity'
import { couponKinds, type CouponKind } from '../world/rewards/coupons'

const style = `<style>
  body { padding: 0 0 56px; background: ${colors.page}; }
  header { padding: 12px 16px 56px; color: ${colors.goldTint}; text-align: center;
    background: linear-gradient(${colors.black}, ${colors.night}); }
  h1 { margin: 0; color: ${colors.goldLight}; font-size: 32px; letter-spacing: 2px; }
  header img { display: block; width: 180px; height: 180px; margin: 14px auto 0; }
  section { margin: 12px; padding: 16px; background: ${colors.white}; border-radius: 16px; }
  header + section { position: relative; margin-top: -40px; }
  article { display: flex; align-items: center; margin-bottom: 10px; padding: 14px 0; line-height: 1.5;
    background: ${colors.primaryTint}; border-radius: 12px; }
  article b { width: 104px; color: ${colors.primary}; font-size: 26px; text-align: center; }
  article div { padding-left: 16px; font-weight: 600; border-left: 1px dashed ${colors.primaryLine}; }
  article small { display: block; font-weight: 400; }
  button { width: 100%; height: 48px; margin-top: 6px; color: ${colors.white}; font: inherit; font-weight: 600;
    background: ${gradients.primaryGradient}; border: 0; border-radius: 24px; }
  button:disabled { color: ${colors.body}; background: ${colors.line}; }
  h2 { margin-top: 0; }
  ol { margin: 0; color: ${colors.body}; font-size: 13px; line-height: 2; }
</style>`

const buttons = {
  open: '<button>一键领取</button>',
  claimed: '<button disabled>已领取，可在“我的优惠券”查看</button>',
  unknown: '<button disabled>请登录后从首页重新进入</button>',
}

const rules = [
  '每个账号限领一次，领取后 30 天内有效。',
  '每次预约限用一张，不与次卡及其他优惠同享。',
  '下单时自动选择最划算的一张，也可以自行更换。',
  '取消预约后优惠券退回账户，过期作废。',
  '优惠券不可转赠，不可兑换现金，不抵扣教练车费。',
]

/** The app's top bar is dark while the page's dark head touches it. */
const script = `<script>
  const tell = () => parent.postMessage([{ action: scrollY < 60 ? 1 : 2 }], '*')
  addEventListener('scroll', tell)
  tell()
  const button = document.querySelector('button')
  button.onclick = async () => {
    button.disabled = true
    const reply = await fetch('claim' + location.search, { method: 'POST' }).catch(() => undefined)
    if (reply?.ok) return void (button.outerHTML = await reply.text())
    button.disabled = false
    button.textContent = '领取失败，点击重试'
  }
</script>`

const ticket = ({ type, value, minPrice, title }: CouponKind) =>
  `<article><b>${type === 2 ? `${value}折` : `¥${value}`}</b>
    <div>${title}<small>${minPrice ? `满${minPrice}元可用` : '无门槛'}</small></div></article>`

site.get('/sorvek-coupon/index.html', (context) => {
  const body = `${style}
    <header>
      <h1>私教体验季</h1>三张好券，送给想动起来的你
      <img src="/files/sorvek/site/gift.png" alt="" />
    </header>
    <section>
      ${activityCoupons.map((kind) => ticket(couponKinds[kind])).join('')}
      ${buttons[standingWith(context.req.query('key') ?? '')]}
    </section>
    <section><h2>活动规则</h2><ol><li>${rules.join('<li>')}</ol></section>
    ${script}`
  return context.html(webPage('私教体验季', body))
})

site.post('/sorvek-coupon/claim', (context) => {
  const key = context.req.query('key') ?? ''
  claimWith(key)
  return context.html(buttons[standingWith(key)])
})
