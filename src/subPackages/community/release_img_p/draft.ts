import type { CircleForm } from '@/api/circle'
import { isJoinCode, isPrivate, type ShownCircle } from '@/features/community/circles/circle'
import type { PostPlace } from '@/features/community/editor/postPlace'

/** A circle as the editor holds it: what was typed stays text. */
export interface Draft {
  subject: string
  description: string
  membersNumber: string
  groupId: string
  pictures: string[]
  place: Partial<PostPlace>
  isPrivate: '0' | '1'
  cipher: string
}

export const emptyDraft = (): Draft => ({
  subject: '',
  description: '',
  membersNumber: '',
  groupId: '',
  pictures: [],
  place: {},
  isPrivate: '0',
  cipher: '',
})

export const draftOf = (circle: ShownCircle): Draft => ({
  subject: circle.subject,
  description: circle.description,
  membersNumber: String(circle.membersNumber),
  groupId: circle.groupId,
  pictures: [...circle.showImg],
  place: {
    address: circle.address,
    adcode: circle.cityCode,
    latitude: Number(circle.latitude),
    longitude: Number(circle.longitude),
  },
  isPrivate: isPrivate(circle) ? '1' : '0',
  cipher: circle.cipher ?? '',
})

const checks: [passes: (draft: Draft) => unknown, fault: string][] = [
  [({ subject }) => subject.trim(), '请输入主题！'],
  [({ description }) => description.trim(), '请输入主题描述！'],
  [({ membersNumber }) => membersNumber, '请输入圈友人数！'],
  [({ membersNumber }) => /^\d+$/.test(membersNumber), '圈友人数请输入整数！'],
  [
    ({ membersNumber }) => +membersNumber >= 1 && +membersNumber <= 200,
    '请检查圈友人数，最多200人',
  ],
  [({ groupId }) => groupId, '请选择圈子分类！'],
  [({ place }) => place.address, '请选择选择地址！'],
  [(draft) => !isPrivate(draft) || isJoinCode(draft.cipher), '请输入4位数字密码'],
]

/** The first thing that keeps it from being published. */
export const faultIn = (draft: Draft) => checks.find(([passes]) => !passes(draft))?.[1]

/** Everything is filled in, rightly or not. */
export const isFilled = ({ subject, description, membersNumber, groupId, place }: Draft) =>
  [subject, description, membersNumber, groupId, place.address].every(Boolean)

export const bodyOf = ({ pictures, place, ...typed }: Draft): CircleForm => ({
  ...typed,
  showImg: pictures.join(','),
  address: place.address ?? '',
  cityCode: place.adcode ?? '',
  latitude: place.latitude ?? '',
  longitude: place.longitude ?? '',
})
