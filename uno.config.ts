import { defineConfig, presetWind3 } from 'unocss'
import { colors, shadows, veils } from './src/styles/tokens.ts'
import { rpxToRem } from './tools/rpx.ts'
import { inCss } from './tools/tokensPlugin.ts'

const rem = /(-?[\d.]+)rem\b/g

/** What all icons share: as large as the text around them, and of its colour. */
const icons = `[class^='i-ph-'], [class*=' i-ph-'] {
  display: inline-block;
  width: 1em;
  height: 1em;
  color: inherit;
  background-color: currentColor;
  mask: var(--icon) 0 0 / 100% 100% no-repeat;
}`

/** A plain number in a class is rpx: `mt-20 px-30 text-28 rounded-16`. */
export default defineConfig({
  presets: [presetWind3({ preflight: 'on-demand' })],
  preflights: [{ getCSS: () => icons }],
  content: { pipeline: { include: [/\.vue($|\?)/] } },
  extendTheme: (theme) => ({
    // Sizes with a name, as `text-lg`, count 16 px to a rem: 32 rpx.
    ...JSON.parse(JSON.stringify(theme).replace(rem, (_, n: string) => `${+n * 32}rpx`)),
    // In place of the preset's: there is no `text-gray-500`.
    colors: { ...inCss({ ...colors, ...veils }), transparent: 'transparent' },
    fontFamily: { ...theme.fontFamily, figures: 'var(--figures)' },
    boxShadow: { ...shadows, none: '0 0 transparent' },
  }),
  // Sizes with a number count 4 to a rem.
  postprocess: ({ entries }) => {
    for (const entry of entries) {
      if (typeof entry[1] !== 'string') continue
      entry[1] = rpxToRem(entry[1].replace(rem, (_, n: string) => `${+n * 4}rpx`))
    }
  },
})
