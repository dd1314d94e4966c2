import type { Locator } from '@playwright/test'
import type { Account } from '../../sandbox/world/account/accounts.ts'
import { addressesOfType } from '../../sandbox/world/account/addresses.ts'
import { addContact, contactsOf } from '../../sandbox/world/account/contacts.ts'
import { checkPassword, setPassword } from '../../sandbox/world/account/security.ts'
import { bondsOf } from '../../sandbox/world/booking/students.ts'
import { feedbackFrom } from '../../sandbox/world/mine/feedback.ts'
import { password, passwordEdit } from '../../src/api/account.ts'
import { remove, addressFor, submit } from '../../src/api/address.ts'
import { userCertification } from '../../src/api/certification.ts'
import { emergencyContactRemove, emergencyContactSave } from '../../src/api/common.ts'
import { feedbackSave, unbindingCoach } from '../../src/api/mine.ts'
import { setNotAge } from '../../src/api/mineSettings.ts'
import { expect } from '../phone.ts'
import { fill, over } from '../samples.ts'
import type { Send } from '../sends.ts'

const type = (digits: string) => (view: Locator) => view.getByLabel('密码').fill(digits)

function holds(user: Account, password: string) {
  try {
    checkPassword(user, 'withdraw', password, '')
    return true
  } catch {
    return false
  }
}

export default {
  'an emergency contact': {
    at: 'subPackages/mine/setup/contacts/contacts',
    endpoint: emergencyContactSave,
    before: [
      fill('请输入手机号码', '13700137009'),
      fill('请输入真实姓名', '李雷'),
      (view) => view.getByRole('checkbox').click(),
      '保存',
    ],
    tap: '确定',
    kept: (user) => contactsOf(user).length,
    shows: '李雷',
  },
  'a deleted address': {
    at: 'subPackages/mine/setup/address/address',
    endpoint: remove,
    before: ['管理'],
    tap: (view) => view.getByRole('button', { name: '删除' }).last().click(),
    kept: ({ id }) => addressesOfType(id, addressFor.coach).length,
    isRepeatable: true,
    shows: '操作成功',
  },
  'a feedback': {
    at: 'subPackages/mine/siderBar/addMsg',
    endpoint: feedbackSave,
    before: [(view) => view.getByRole('radio').first().click(), fill('请输入问题描述', '打不开')],
    tap: '提交反馈',
    kept: ({ id }) => feedbackFrom(id).length,
    shows: '操作成功',
  },
  'leaving a coach': {
    at: 'subPackages/mine/siderBar/myCoach',
    endpoint: unbindingCoach,
    before: [
      (view) => view.getByRole('button', { name: '更多' }).first().click(),
      (view) => view.page().getByText('解绑', { exact: true }).click(),
    ],
    tap: '确认',
    kept: ({ id }) => bondsOf(id).length,
  },
  'a proved identity': {
    given: (user) => Object.assign(user, { isRealName: 0 }),
    at: ['subPackages/mine/authen', over<undefined>('subPackages/mine/setup/account/index')],
    endpoint: userCertification,
    before: [
      (view) => view.getByLabel('真实姓名').fill('王小明'),
      (view) => view.getByLabel('证件号码').fill('11010119900307002X'),
      (view) => view.getByRole('checkbox').click(),
    ],
    tap: '提交认证',
    kept: (user) => Number(user.isRealName),
    shows: '已认证',
    below: '已认证',
  },
  'a withdraw password': {
    at: [
      'subPackages/mine/setup/withdrawPassword/setPassword',
      over('subPackages/mine/setup/withdrawPassword/index', { query: {} }),
    ],
    endpoint: password,
    before: [type('123456'), '确认', type('123456')],
    tap: '完成',
    kept: (user) => Number(user.issetWithdrawPassword),
    below: '修改提现密码',
  },
  'minors mode': {
    at: [
      'subPackages/mine/setup/minors/newPsw',
      over('subPackages/mine/setup/minors/index', { query: { type: 1 } }),
    ],
    endpoint: setNotAge,
    before: [(view) => view.getByRole('checkbox').click(), type('1234'), '下一步', type('1234')],
    tap: (view) => view.getByRole('button').last().click(),
    below: (view) => expect(view.getByRole('switch').first()).toBeChecked(),
  },
  'a changed withdraw password': {
    given: (user) => setPassword(user, 'withdraw', '246810'),
    at: [
      'subPackages/mine/setup/withdrawPassword/setPassword',
      over('subPackages/mine/setup/withdrawPassword/index', {
        query: { type: 2, oldPsw: '246810' },
      }),
    ],
    endpoint: passwordEdit,
    before: [type('123456'), '确认', type('123456')],
    tap: '完成',
    kept: (user) => Number(holds(user, '123456')),
    shows: '修改成功',
  },
  'a new address': {
    at: 'subPackages/mine/setup/address/address',
    endpoint: submit,
    before: [
      (view) => view.page().evaluate(() => void (window.device.permissions.location = 'allowed')),
      '添加地址',
      (view) => view.locator('form .place').click(),
      (view) => view.page().getByLabel('搜索地点').fill('创意园'),
      (view) => view.page().getByRole('radiogroup').getByRole('radio').first().click(),
      (view) => view.page().getByRole('button', { name: '确定' }).click(),
      (view) => view.getByLabel('门牌号').fill('909室'),
    ],
    tap: '保存',
    kept: ({ id }) => addressesOfType(id, addressFor.coach).length,
    shows: /909室/,
  },
  'a deleted emergency contact': {
    given: (user) => addContact(user, { name: '苏大强', mobile: '13900139000' }),
    at: 'subPackages/mine/setup/contacts/contacts',
    endpoint: emergencyContactRemove,
    before: [(view) => view.getByRole('button', { name: '编辑' }).click(), '删除紧急联系人'],
    tap: (view) => view.getByRole('button', { name: '确定' }).click(),
    kept: (user) => contactsOf(user).length,
    shows: '《紧急联系人授权书》',
  },
} satisfies Record<string, Send>
