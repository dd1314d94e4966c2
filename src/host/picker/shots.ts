import { pic } from '@/settings'

/** Something in the simulated phone's album, or before its camera. */
export interface Shot {
  name: string
  address: string
}

export const photos: Shot[] = Array.from({ length: 24 }, (_, index) => ({
  name: `照片${index + 1}`,
  address: pic(`phone/album/${index + 1}.jpg`),
}))

export const views = {
  back: { name: '后置镜头', address: pic('phone/camera/back.jpg') },
  front: { name: '前置镜头', address: pic('phone/camera/front.jpg') },
} satisfies Record<string, Shot>
