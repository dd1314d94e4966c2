import type { Plugin } from 'postcss'

export const rpxToRem = (css: string) =>
  css.replace(/(-?\d*\.?\d+)rpx\b/g, (_, number: string) => `${+number / 100}rem`)

/**
 * 750 rpx are the screen's width, and so are 7.5 rem (src/styles/base.css sets the root's font size).
 * Vant draws for a width of 375 px: its lengths grow with the screen in the same way,
 * hairlines excepted.
 */
export function rpx(): Plugin {
  return {
    postcssPlugin: 'rpx',
    Once(css) {
      const fromVant = css.source?.input.file?.includes('/vant/') ?? false
      css.walkDecls((declaration) => {
        declaration.value = rpxToRem(declaration.value).replace(
          /(-?\d*\.?\d+)px\b/g,
          (text, number: string) =>
            fromVant && Math.abs(+number) > 1 ? `${+number / 50}rem` : text,
        )
      })
    },
  }
}
