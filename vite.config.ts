import { existsSync, readdirSync } from 'node:fs'
import vue from '@vitejs/plugin-vue'
import { VantResolver } from '@vant/auto-import-resolver'
import unocss from 'unocss/vite'
import components from 'unplugin-vue-components/vite'
import { loadEnv } from 'vite'
import { defineConfig } from 'vitest/config'
import { groups, login } from './tools/chunks.ts'
import { headStartPlugin } from './tools/headStartPlugin.ts'
import { iconsPlugin } from './tools/iconsPlugin.ts'
import { ownCopyPlugin } from './tools/ownCopyPlugin.ts'
import { pagesPlugin } from './tools/pagesPlugin.ts'
import { rpx } from './tools/rpx.ts'
import { tokensPlugin } from './tools/tokensPlugin.ts'
import { vantDefaults } from './tools/vantDefaults.ts'

/** The phone frame works the backend in a box: a build for another backend leaves it out. */
const documents = (mode: string) => [
  'index.html',
  'hybrid/html/shareView.html',
  'hybrid/html/push.html',
  'hybrid/html/assistant.html',
  ...(loadEnv(mode, import.meta.dirname).VITE_API_URL ? [] : ['device.html']),
]

/** By their names: a pattern would find them under another name than the one that pages import. */
const vantStyles = readdirSync(`${import.meta.dirname}/node_modules/vant/es`)
  .map((control) => `vant/es/${control}/style/index`)
  .filter((style) => existsSync(`${import.meta.dirname}/node_modules/${style}.mjs`))

export default defineConfig(({ mode }) => ({
  plugins: [
    vue({
      // Pictures are addressed by fixed paths; the server has them.
      template: { transformAssetUrls: false },
      // Every component has a setup, Vant's too.
      features: { optionsAPI: false },
    }),
    unocss(),
    tokensPlugin(),
    iconsPlugin(),
    components({
      dirs: ['src/components'],
      globs: ['src/components/my-*/my-*.vue', '!src/components/my-search/**'],
      resolvers: [VantResolver()],
      dts: false,
    }),
    pagesPlugin({
      first: ['pages/coach/index', 'subPackages/login/guide', 'subPackages/login/other'],
    }),
    headStartPlugin({ modules: login, pictures: ['/static/login_box.png'] }),
    // Phones have emoji of their own.
    ownCopyPlugin({ without: /twemoji/ }),
  ],
  resolve: {
    alias: {
      '@': `${import.meta.dirname}/src`,
      'vitest-environment-phone': `${import.meta.dirname}/tools/phoneEnvironment.ts`,
    },
  },
  // Found at the start: a dependency that turns up later reloads the app.
  optimizeDeps: {
    entries: ['index.html', 'src/**/*.vue'],
    include: ['vant/es', ...vantStyles],
  },
  css: { postcss: { plugins: [vantDefaults(), rpx()] } },
  publicDir: false,
  build: {
    // The oldest browsers that the README names.
    target: ['ios16.4', 'chrome111'],
    assetsInlineLimit: 0,
    rolldownOptions: {
      input: documents(mode),
      output: { codeSplitting: { groups } },
    },
  },
  test: {
    // Far from Beijing, where a time that is read as local is wrong.
    env: { TZ: 'America/New_York' },
    include: [
      'src/**/*.test.ts',
      'hybrid/**/*.test.ts',
      'sandbox/**/*.test.ts',
      'artwork/**/*.test.ts',
      'tools/**/*.test.ts',
    ],
    environment: 'node',
    // A page that slides out would be taken off the screen after its test has ended.
    environmentOptions: { happyDOM: { settings: { device: { prefersReducedMotion: 'reduce' } } } },
    // With every core busy, a test's first import alone can take some seconds.
    testTimeout: 30_000,
    hookTimeout: 30_000,
    setupFiles: 'tools/unitSetup.ts',
    // Node reads all of Vant but its styles; translating the rest as well takes seconds.
    server: { deps: { inline: [/vant\/es\/(.*\/)?style\//] } },
  },
}))
