import { lastCodeOf } from '../../sandbox/world/account/smsCodes.ts'
import { invoicesOf } from '../../sandbox/world/wallet/invoices.ts'
import { payeeOf, withdrawalsOf } from '../../sandbox/world/wallet/withdrawals.ts'
import { invoiceSave } from '../../src/api/mine.ts'
import { bindAccount, unbind, withdraw } from '../../src/api/wallet.ts'
import { fill, from } from '../samples.ts'
import type { Send } from '../sends.ts'

export default {
  'a withdrawal': {
    at: 'subPackages/mine/wallet/psw',
    endpoint: withdraw,
    before: [(view) => view.getByLabel('密码').fill('246810')],
    tap: '确认',
    kept: ({ id }) => withdrawalsOf(id).length,
    shows: '审核中',
  },
  'binding an account': {
    at: 'subPackages/mine/wallet/withdrawal',
    endpoint: bindAccount,
    tap: async (view) => {
      await view.getByText('去绑定').click({ timeout: 2000 })
      await view.page().getByRole('button', { name: '同意授权' }).click({ timeout: 2000 })
    },
    comesSecond: true,
    kept: ({ id }) => Number(Boolean(payeeOf(id))),
    shows: '迎风奔跑',
  },
  'unbinding an account': {
    at: [
      'subPackages/mine/wallet/code',
      from('subPackages/mine/wallet/account', '解绑', '确认解绑'),
    ],
    endpoint: unbind,
    before: [(view) => view.getByLabel('验证码').fill(lastCodeOf()!)],
    tap: '提交',
    kept: ({ id }) => Number(Boolean(payeeOf(id))),
    shows: '暂无账户',
    below: '暂无账户',
  },
  'an invoice': {
    at: [
      'subPackages/mine/siderBar/addInvoice',
      from('subPackages/mine/siderBar/myInvoice', '全选', '下一步'),
    ],
    endpoint: invoiceSave,
    before: ['个人', fill('请输入姓名', '苏小满'), fill('请输入接收发票', '13800138000')],
    tap: '确定',
    kept: ({ id }) => invoicesOf(id).length,
    shows: '提交成功',
    below: '暂无数据',
  },
} satisfies Record<string, Send>
