import { readdirSync, readFileSync } from 'node:fs'
import { createGenerator } from 'unocss'
import { describe, expect, test } from 'vitest'
import { colors } from '../src/styles/tokens.ts'
import unoConfig from '../uno.config.ts'
import { iconsIn } from './iconsPlugin.ts'
import { strayColors } from './strayColors.ts'
import { variables } from './tokensPlugin.ts'

const homes = /^(styles.tokens|host.systemColors)\.ts$/
const sources = ['src', 'hybrid']
  .flatMap((folder) =>
    readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter((file) => /(?<!\.test)\.(vue|css|ts)$/.test(file) && !homes.test(file))
      .map((file) => `${folder}/${file}`),
  )
  .concat('index.html', 'device.html')
  .map((file) => ({ file, text: readFileSync(file, 'utf8') }))

/** What `find` finds in the app, each with its file and line. */
const everywhere = (find: (line: string) => string[]) =>
  sources.flatMap(({ file, text }) =>
    text.split('\n').flatMap((line, at) => find(line).map((found) => `${file}:${at + 1} ${found}`)),
  )

describe('colours', () => {
  test('greys and brand colours stand only in src/styles/tokens.ts', () => {
    expect(everywhere(strayColors)).toEqual([])
  })

  test.each([
    ['color: #333;', true],
    ['class="bg-[#F5F7FA]"', true],
    ['class="c-#8a8f99"', true],
    ['box-shadow: 0 0 8rpx rgba(0, 0, 0, 0.1);', true],
    ['background: #fff0;', true],
    ['border: 1px solid white;', true],
    ['color: hsl(0 0% 40%);', true],
    ['color="#E50A33"', true],
    ['background: #ffecef;', true],
    [`color: ${colors.success};`, true],
    ['color: #07c160;', false],
    ['background: #fff8e8;', false],
    ['color: var(--white);', false],
    ['<template #fee>', false],
  ])('%s is stray: %s', (line, isStray) => {
    expect(strayColors(line).length > 0).toBe(isStray)
  })

  test('a style reads no variable that nobody sets', () => {
    const set = new Set([
      ...Object.keys(variables),
      ...sources.flatMap(({ text }) => text.match(/(?<=--)[\w-]+(?=['"]?[:,])/g) ?? []),
    ])
    const unset = (line: string) =>
      (line.match(/(?<=var\(--)(?!van-)[\w-]+(?=\))/g) ?? []).filter((name) => !set.has(name))
    expect(everywhere(unset)).toEqual([])
  })
})

describe('utilities', async () => {
  const uno = await createGenerator(unoConfig)
  const cssOf = async (name: string) => (await uno.generate(name, { preflights: false })).css

  // A rem is 100 rpx.
  test.each([
    ['mt-20', 'margin-top:0.2rem'],
    ['-mt-5', 'margin-top:-0.05rem'],
    ['text-28', 'font-size:0.28rem'],
    ['text-lg', 'font-size:0.36rem;line-height:0.56rem'],
    ['rounded-lg', 'border-radius:0.16rem'],
    ['p-sm', 'padding:0.28rem'],
    ['w-[30rpx]', 'width:0.3rem'],
    ['bg-primary-tint', 'rgb(255 241 242'],
    ['shadow-card', '0 0.04rem 0.24rem'],
  ])('%s', async (name, css) => {
    expect(await cssOf(name)).toContain(css)
  })

  test('there are no colours but the tokens', async () => {
    expect(await cssOf('text-gray-500 bg-red')).toBe('')
  })
})

describe('icons', () => {
  test('are found in templates and tables, once each', () => {
    const code = `<i class="ml-4 i-ph-x-bold" /> { icon: 'i-ph-bell' } "i-ph-bell" // any i-ph-…`
    expect(iconsIn(code)).toEqual(['bell', 'x-bold'])
  })

  test.each(['i-ph-carret-left', '`i-ph-${name}`', "'i-ph-caret-' + side"])(
    '%s stops the build',
    (code) => expect(() => iconsIn(code)).toThrow('There is no icon'),
  )
})

test('what fills the screen ends above the bars of the browser', () => {
  const isOfFrame = (found: string) => found.startsWith('src/host/frame/')
  const tall = everywhere((line) => line.match(/\b100vh\b|(?<!\w)h-screen\b/g) ?? [])
  expect(tall.filter((found) => !isOfFrame(found))).toEqual([])
})
