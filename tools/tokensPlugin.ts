import type { Plugin } from 'vite'
import { mapColors, systemColors } from '../src/host/systemColors.ts'
import { colors, gradients, shadows, veils } from '../src/styles/tokens.ts'
import { rpxToRem } from './rpx.ts'

/** `primaryTint` → `primary-tint`: a group of tokens under the names that styles use. */
export const inCss = (tokens: Record<string, string>, prefix = '') =>
  Object.fromEntries(
    Object.entries(tokens).map(([name, value]) => [
      prefix + name.replace(/[A-Z]/g, (letter) => `-${letter.toLowerCase()}`),
      value,
    ]),
  )

export const variables = {
  ...inCss({ ...colors, ...veils, ...gradients }),
  ...inCss(shadows, 'shadow-'),
  ...inCss({ ...systemColors, land: mapColors.land }, 'system-'),
}

/** Writes the tokens into the document itself: the splash screen needs them before any file has come. */
export function tokensPlugin(): Plugin {
  const declarations = Object.entries(variables).map(([name, value]) => `--${name}:${value}`)
  return {
    name: 'tokens',
    transformIndexHtml: () => [
      { tag: 'meta', attrs: { name: 'theme-color', content: colors.page }, injectTo: 'head' },
      { tag: 'style', children: rpxToRem(`:root{${declarations.join(';')}}`), injectTo: 'head' },
    ],
  }
}
