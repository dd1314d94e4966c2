import { expect, it } from 'vitest'
import { isOfficial } from './checks'

it.each([
  // By letters of other alphabets, too: a Greek one, Cyrillic ones, small capitals.
  ...['SORVΕK', 'ЅОRVЕK助手', 'ꜱᴏʀᴠᴇᴋ', 'S0rv3k', 'ꓢꓳꓣꓦꓰꓗ', 'ᏚORVEK'],
  ...['官方小助手', '在线客服', '系统通知', '教练通知', '平台', '平台管理员', '系統消息'],
  // Whatever stands around the words or, unseen, in them.
  ...[
    '平台助手1',
    '系统公告a',
    '１平台小助手',
    '平台退款中心',
    '系统\u3164公告',
    'Sor\u3164vek',
    '官\u200b方',
  ],
])('"%s" passes for the platform', (name) => expect(isOfficial(name)).toBe(true))

it.each([
  '突破平台期',
  '平台期打卡',
  '李平台',
  '小助手粉丝',
  '系统训练打卡',
  '跑团通知群',
  '每日通知我跑步',
  '林教练',
])('"%s" is a name like any other', (name) => expect(isOfficial(name)).toBe(false))
