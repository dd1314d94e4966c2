import type { MoodNoteMedium } from '@/api/driftNotes'

const kinds = ['picture', 'video', 'voice'] as const

export const kindOf = ({ mediaType }: MoodNoteMedium) => kinds[Number(mediaType)]

/** What a stored file is, by the ending of its address. */
export const fileUrlType = (address: string) =>
  /jpeg|jpg|gif|png|svg|webp|jfif|bmp|dpg|image/i.test(address.split('.').at(-1)!)
    ? 'picture'
    : 'video'
