import { expect, it } from 'vitest'
import { fileUrlType } from './media'

it.each([
  ['/storage/a.JPG', 'picture'],
  ['/storage/a.webp?size=2', 'picture'],
  ['/storage/a.mp4', 'video'],
  ['https://image.example.com/a.png.mov', 'video'],
])('takes %s for a %s', (address, kind) => expect(fileUrlType(address)).toBe(kind))
