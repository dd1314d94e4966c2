import { defineConfig, presetIcons, presetWind3, transformerDirectives } from 'unocss'

/** A plain number in a class is rpx: `mt-20 px-30 text-28 rounded-16`. */
export default defineConfig({
  presets: [
    presetWind3({ preflight: 'on-demand' }),
    // Icons of the controls: `i-ph-caret-left`, as large as the text around them.
    presetIcons({ scale: 1, extraProperties: { display: 'inline-block' } }),
  ],
  transformers: [transformerDirectives()],
  content: { pipeline: { include: [/\.vue($|\?)/] } },
  theme: {
    colors: {
      primary: '#EA1435',
      ink: '#222222',
      body: '#666666',
      hint: '#999999',
      line: '#EEEEEE',
      page: '#F8F8F8',
    },
  },
  // The preset counts 4 to a rem; the app's rem is 100 rpx.
  postprocess: ({ entries }) => {
    for (const entry of entries) {
      if (typeof entry[1] !== 'string') continue
      entry[1] = entry[1].replace(
        /(-?[\d.]+)rem\b/g,
        (_, n: string) => `${+(+n * 0.04).toFixed(4)}rem`,
      )
    }
  },
})
