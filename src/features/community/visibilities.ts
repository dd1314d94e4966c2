import { seenBy, type Visibility } from '@/api/model'

/** Who may see a post or a mood note. */
export const visibilities: { value: Visibility; label: string }[] = [
  { value: seenBy.everyone, label: '所有人可见' },
  { value: seenBy.followers, label: '粉丝可见' },
  { value: seenBy.author, label: '仅自己可见' },
]

export const visibilityLabel = (visibility: Visibility) =>
  visibilities.find(({ value }) => value === visibility)?.label
