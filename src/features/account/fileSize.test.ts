import { expect, it } from 'vitest'
import { fileSize } from './fileSize'

it.each([
  [0, '0B'],
  [1023.9, '1023B'],
  [1024, '1.00K'],
  [1536, '1.50K'],
  [1048575, '1024.00K'],
  [1048576, '1.00M'],
  [1073741824, '1.00G'],
  [2 ** 41, '2048.00G'],
])('%d bytes read %s', (bytes, text) => {
  expect(fileSize(bytes)).toBe(text)
})
