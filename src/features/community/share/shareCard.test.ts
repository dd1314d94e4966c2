import { expect, it } from 'vitest'
import { excerpt } from './shareCard'

it.each([
  ['', ''],
  ['一二三四五六七八九', '一二三四五六七八九'],
  ['一二三四五六七八九十', '一二三四五六七八九十...'],
  ['一二三四五六七八九十多', '一二三四五六七八九十...'],
  ['一二三四五六七八九🏃跑', '一二三四五六七八九🏃...'],
])('cuts "%s" to "%s"', (text, cut) => expect(excerpt(text)).toBe(cut))
