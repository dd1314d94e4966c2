import { expect, test } from 'vitest'
import { ownerOfCode, userCode } from './codes'

test.each([
  [userCode('1719540581651750001'), { role: 'user', id: '1719540581651750001' }],
  ['https://example.cn/?c=qen:1:42', { role: 'user', id: '42' }],
  ['qen:1:42qen:1:43', { role: 'user', id: '42' }],
  ['qen:3:77', { role: 'coach', id: '77' }],
  ['qen:3:77:qen:1:42', { role: 'coach', id: '77' }],
  ['qen:0:20260131001', undefined],
  ['你好', undefined],
])('%s', (text, owner) => expect(ownerOfCode(text)).toEqual(owner))
