import { colors, gradients } from '../../src/styles/tokens'
import { settings } from '../../src/settings'
import { site, webPage } from '../h5'

const questions: [string, string][] = [
  [
    '如何取消或改期？',
    '打开“我的订单”，进入订单详情后点击“取消订单”。开课前的取消规则会显示在页面上。',
  ],
  ['退款多久到账？', '审核通过后原路退回，一般 1 至 3 个工作日到账，最晚不超过 7 个工作日。'],
  [
    '教练迟到了怎么办？',
    '请先在订单里联系教练。超过 15 分钟仍未到达，可以免费取消，并获得一张补偿券。',
  ],
  ['上门课程需要准备什么？', '约 4 平方米的空地、一瓶水和一条毛巾。器材由教练携带。'],
  ['如何开具发票？', '打开“我的—我的发票”，选择订单后填写抬头即可，电子发票会发送到您的邮箱。'],
]

const style = `<style>
  body { background: ${colors.page}; }
  h1 { margin-bottom: 4px; }
  section { margin-top: 20px; padding: 4px 16px; background: ${colors.white}; border-radius: 14px; }
  details + details { border-top: 1px solid ${colors.line}; }
  summary { padding: 14px 0; font-weight: 600; list-style: none; cursor: pointer; }
  summary::after { float: right; color: ${colors.faint}; content: '+'; }
  [open] summary::after { content: '−'; }
  details p { color: ${colors.body}; }
  .call { display: block; margin-top: 24px; padding: 10px; color: ${colors.white}; font-weight: 600;
    text-align: center; background: ${gradients.primaryGradient}; border-radius: 24px; }
  .call + p { margin-top: 10px; text-align: center; }
</style>`

site.get('/service/index.html', (context) => {
  const answers = questions.map(
    ([question, reply]) => `<details><summary>${question}</summary><p>${reply}</p></details>`,
  )
  const number = settings.servicePhone
  const body = `${style}
    <h1>您好，有什么可以帮您？</h1>
    <small>先看看大家常问的问题</small>
    <section>${answers.join('')}</section>
    <a class="call" href="tel:${number}">拨打 ${number}</a>
    <p><small>人工客服每日 9:00—21:00</small></p>`
  return context.html(webPage('联系客服', body))
})
