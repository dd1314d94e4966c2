import { pic } from '@/settings'

/** Something in the simulated phone's album, or before its camera. */
export interface Shot {
  name: string
  address: string
  /** Makes it a video. */
  film?: { still: string; length: string }
}

export const photos: Shot[] = Array.from({ length: 24 }, (_, index) => ({
  name: `照片${index + 1}`,
  address: pic(`phone/album/${index + 1}.jpg`),
}))

export const videos: Shot[] = [1, 2, 3, 4].map((number) => ({
  name: `视频${number}`,
  address: pic(`phone/videos/${number}.mp4`),
  film: { still: pic(`phone/videos/${number}.jpg`), length: '0:06' },
}))

export const views = {
  back: { name: '后置镜头', address: pic('phone/camera/back.jpg') },
  front: { name: '前置镜头', address: pic('phone/camera/front.jpg') },
} satisfies Record<string, Shot>
