import { demoUser } from './accounts'
import { seeded } from '../state'

export interface Person {
  id: string
  name: string
  avatar: string
}

/** Kept apart: who may not write to the user, and whose posts the user doesn't want to see. */
export type BlockKind = 'chat' | 'posts'

const people = (first: bigint, names: string): Person[] =>
  names.split(' ').map((name, index) => ({
    id: String(first + BigInt(index)),
    name,
    avatar: `/files/world/people/${encodeURIComponent(name)}.png`,
  }))

const keyOf = (kind: BlockKind, userId: string) => `${kind} ${userId}`

/** The latest first. */
const blocks = seeded(
  () =>
    new Map<string, Person[]>([
      [
        keyOf('chat', demoUser.id),
        people(
          1_719_540_581_651_800_001n,
          '夜跑的猫 momo 健身房扫地僧 七分糖 老周爱撸铁 不吃香菜 山间小鹿 阿杰 今天练腿了吗 Luna 一只小熊 ' +
            '慢慢来 大鹏展翅 柚子茶 北城以北 深蹲小能手 Kevin 晚风 拾光 半糖少冰 追风少年 橘子汽水 听雨 ' +
            '平板支撑三分钟 这个昵称真的特别特别长长到一行放不下',
        ),
      ],
      [
        keyOf('posts', demoUser.id),
        people(1_719_540_581_651_810_001n, '每日鸡汤 二手器材低价出 减肥茶代理小美'),
      ],
    ]),
)

export const blockedBy = (userId: string, kind: BlockKind) =>
  blocks().get(keyOf(kind, userId)) ?? []

export const isBlocked = (userId: string, kind: BlockKind, other: string) =>
  blockedBy(userId, kind).some(({ id }) => id === other)

/** One of the two lets the other not write: they don't meet anywhere. */
export const areApart = (one: string, other: string) =>
  isBlocked(one, 'chat', other) || isBlocked(other, 'chat', one)

/** Lets somebody in again. */
export const unblock = (userId: string, kind: BlockKind, other: string) =>
  void blocks().set(
    keyOf(kind, userId),
    blockedBy(userId, kind).filter(({ id }) => id !== other),
  )

export function block(userId: string, kind: BlockKind, person: Person) {
  unblock(userId, kind, person.id)
  blocks().set(keyOf(kind, userId), [person, ...blockedBy(userId, kind)])
}
