import { expect, it } from 'vitest'
import { emptyDraft, faultIn, type Draft } from './draft'

const good: Draft = {
  ...emptyDraft(),
  subject: '晨泳',
  description: '每天一千米',
  membersNumber: '10',
  groupId: '1',
  place: { address: '断桥' },
}

it.each<[Partial<Draft>, string | undefined]>([
  [{}, undefined],
  [emptyDraft(), '请输入主题！'],
  [{ subject: ' \n' }, '请输入主题！'],
  [{ description: '', membersNumber: '' }, '请输入主题描述！'],
  [{ membersNumber: '', groupId: '' }, '请输入圈友人数！'],
  [{ membersNumber: '1.5' }, '圈友人数请输入整数！'],
  [{ membersNumber: '-1' }, '圈友人数请输入整数！'],
  [{ membersNumber: '0' }, '请检查圈友人数，最多200人'],
  [{ membersNumber: '201', groupId: '' }, '请检查圈友人数，最多200人'],
  [{ membersNumber: '1' }, undefined],
  [{ membersNumber: '200' }, undefined],
  [{ membersNumber: '010' }, undefined],
  [{ groupId: '', place: {} }, '请选择圈子分类！'],
  [{ place: {}, isPrivate: '1' }, '请选择选择地址！'],
  [{ place: { address: '地图位置' } }, undefined],
  [{ isPrivate: '1' }, '请输入4位数字密码'],
  [{ isPrivate: '1', cipher: '889' }, '请输入4位数字密码'],
  [{ isPrivate: '1', cipher: '0890' }, undefined],
  [{ isPrivate: '0', cipher: '88' }, undefined],
])('finds in %o: %s', (change, fault) => expect(faultIn({ ...good, ...change })).toBe(fault))
