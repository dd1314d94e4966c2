import { extname } from 'node:path'
import { expect, test } from 'vitest'
import { draw, drawAs, paths } from './index'
import { icon } from './kinds'

const starts: Record<string, RegExp> = {
  '.png': /^89504e470d0a1a0a/,
  '.jpg': /^ffd8ff/,
  '.gif': /^474946383961/,
  '.mp3': /^ff[ef]/,
  '.json': /^7b22/,
  '.mp4': /66747970$/,
}

test('every path of the tables gives a file of the kind that its ending says', async () => {
  const wrong = await Promise.all(
    paths().map(async (path) => {
      const drawn = await draw(path)
      const start = Buffer.from(drawn!.body.subarray(0, 8)).toString('hex')
      return starts[extname(path)]?.test(start) ? [] : [`${path} starts with ${start}`]
    }),
  )
  expect(wrong.flat()).toEqual([])
}, 300_000)

test('a misspelt icon is reported with the path of its picture', async () => {
  const drawing = drawAs('static/lost.png', icon('ph:no-such-icon', { size: 48 }))
  await expect(drawing).rejects.toThrow('static/lost.png: no icon "ph:no-such-icon"')
})

test('a way where the map has none is drawn as the usual one', async () => {
  const [polar, usual] = await Promise.all(
    ['89.9_121.4_99.9_7', '31.23_121.47_5_0'].map((name) => draw(`world/routes/${name}.png`)),
  )
  expect(polar).toEqual(usual)
})

test('a name without end is printed like one of 50 letters', async () => {
  const [endless, usual] = await Promise.all(
    [9000, 50].map((length) => {
      const printed = JSON.stringify({
        buyerName: '长'.repeat(length),
        invoiceNo: '1'.repeat(length),
      })
      return draw(`world/invoices/${Buffer.from(printed).toString('base64url')}.png`)
    }),
  )
  expect(endless).toEqual(usual)
})
