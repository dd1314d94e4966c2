import { colors } from '../src/styles/tokens.ts'

type Rgb = [red: number, green: number, blue: number]

const hex = /(?<!<template |&)#(?:[\da-f]{8}|[\da-f]{6}|[\da-f]{3,4})(?![\w-])/gi
const rgb = /\brgba?\([\d\s.,/%]+\)/g
/** Other ways to write a colour, which would slip past the reckoning below. */
const spelledOtherwise =
  /\b(?:hsla?|oklch)\([^)]*\)|(?<=(?:color|background|border|fill|stroke)[\w-]*:[^;'"]*[ (])(?:white|black|gr[ae]y|silver|red)(?=[ ,;)])/g

function channels(color: string) {
  if (color.startsWith('rgb'))
    return color
      .match(/[\d.]+/g)!
      .slice(0, 3)
      .map(Number) as Rgb
  const digits = color.length > 5 ? color.slice(1) : color.slice(1).replace(/./g, '$&$&')
  return [0, 2, 4].map((at) => parseInt(digits.slice(at, at + 2), 16)) as Rgb
}

const tokens = new Set(Object.values(colors).map((color) => channels(color).join()))

function belongsToTokens([red, green, blue]: Rgb) {
  const most = Math.max(red, green, blue)
  const least = Math.min(red, green, blue)
  const chroma = most - least
  const isGrey = chroma <= 10 || chroma / (255 - Math.abs(most + least - 255)) < 0.25
  const degreesFromRed = (60 * (green - blue)) / chroma
  const isBrandRed = most === red && degreesFromRed > -16 && degreesFromRed < 6
  return isGrey || isBrandRed || tokens.has([red, green, blue].join())
}

/** The greys, reds and copies of a token that a line spells out. A page's own hue is not one. */
export const strayColors = (line: string) => [
  ...[...(line.match(hex) ?? []), ...(line.match(rgb) ?? [])].filter((color) =>
    belongsToTokens(channels(color)),
  ),
  ...(line.match(spelledOtherwise) ?? []),
]
