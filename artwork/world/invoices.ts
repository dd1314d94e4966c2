import type { InvoiceDetail } from '../../src/api/mine'
import { parseJson } from '../../src/host/json'
import { picture } from '../kinds'
import { brown, grey, ink, red, white } from '../palette'
import { box, stroke, text, textWidth } from '../parts'

/** No name is longer, and anybody can ask for a sheet of their own: much text takes long to draw. */
const mostLetters = 50

/** An invoice as a sheet. The seed is what stands on it, as JSON in Base64. */
export function invoice(seed: string) {
  const told = parseJson(Buffer.from(seed, 'base64url').toString()) ?? {}
  const printed = Object.fromEntries(
    Object.entries(told).map(([field, value]) => [
      field,
      [...String(value)].slice(0, mostLetters).join(''),
    ]),
  ) as Partial<Record<keyof InvoiceDetail, string>>
  const {
    amount = '0',
    noTaxAmount = '0',
    invoiceCode = '',
    invoiceNo = '',
    createTime = '',
  } = printed
  const rows = [
    ['购方名称', printed.buyerName],
    ['销方名称', printed.sellerName],
    ['项目名称', printed.taxItemName],
    ['金额', `¥${noTaxAmount}`],
    ['税额', `¥${(Number(amount) - Number(noTaxAmount)).toFixed(2)}`],
    ['价税合计', `¥${amount}`],
  ]
  const small = { size: 22, color: brown, bold: false }
  return picture(
    1200,
    780,
    box(0, 0, 1200, 780, { fill: white }),
    text('电子普通发票', 600, 100, { size: 48, color: brown, align: 'middle', spacing: 8 }),
    stroke('M420 122H780M420 130H780', brown, 2),
    text(`发票代码：${invoiceCode}`, 60, 186, small),
    text(`发票号码：${invoiceNo}`, 600, 186, { ...small, align: 'middle' }),
    text(`开票日期：${createTime}`, 1140, 186, { ...small, align: 'end' }),
    ...rows.flatMap(([label = '', value = ''], row) => {
      const top = 210 + row * 80
      const size = Math.min(28, 820 / textWidth(value, 1))
      return [
        stroke(`M60 ${top}h1080v80H60zm200 0v80`, brown, 2),
        text(label, 160, top + 50, { ...small, size: 26, align: 'middle' }),
        text(value, 290, top + 50, { size, color: ink, bold: false }),
      ]
    }),
    text('样票', 1040, 630, { size: 64, color: red, align: 'middle', opacity: 0.6 }),
    text('演示用票样，不可作为报销凭证', 600, 740, { ...small, color: grey, align: 'middle' }),
  )
}
