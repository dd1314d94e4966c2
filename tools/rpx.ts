import type { Plugin } from 'postcss'

export const rpxToRem = (css: string) =>
  css.replace(/(-?\d*\.?\d+)rpx\b/g, (_, number: string) => `${+number / 100}rem`)

/** Vant draws for a width of 375 px: its lengths grow with the screen in the same way. */
export const vantPxToRem = (css: string) =>
  css.replace(/(-?\d*\.?\d+)px\b/g, (hairline, number: string) =>
    Math.abs(+number) > 1 ? `${+number / 50}rem` : hairline,
  )

/**
 * 750 rpx are the screen's width, and so are 7.5 rem (src/styles/base.css sets the root's font size).
 */
export function rpx(): Plugin {
  return {
    postcssPlugin: 'rpx',
    Once(css) {
      const fromVant = css.source?.input.file?.includes('/vant/') ?? false
      css.walkDecls((declaration) => {
        const value = rpxToRem(declaration.value)
        declaration.value = fromVant ? vantPxToRem(value) : value
      })
    },
  }
}
