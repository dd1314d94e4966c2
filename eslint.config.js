import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import globals from 'globals'
import { tsImport } from 'tsx/esm/api'
import ts from 'typescript-eslint'
import failures from './tools/lint/failures.js'
import late from './tools/lint/late.js'
import { routeRules } from './tools/lint/routes.js'
import times from './tools/lint/times.js'

const { downwards } = await tsImport('./tools/layers.ts', import.meta.url)

/** What only `src/host` may touch: the rest of the app asks the phone. */
const ofTheBrowser = [
  'window',
  'document',
  'navigator',
  'location',
  'history',
  'localStorage',
  'sessionStorage',
  'fetch',
  'XMLHttpRequest',
  'WebSocket',
  'Audio',
  'Notification',
  'alert',
  'confirm',
  'open',
  'screen',
  'matchMedia',
  'addEventListener',
  'removeEventListener',
  'requestAnimationFrame',
]

/** What Vant opens over a page lets the system's back through, which closes the page. */
const popups = ['popup', 'action-sheet', 'share-sheet', 'dialog', 'image-preview']
const message =
  "The system's back would close the page below: use <my-popup>, or what stands on it."

export default ts.config(
  { ignores: ['dist', '.cache', 'node_modules', 'src/components.d.ts'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  {
    languageOptions: { globals: { ...globals.browser, ...globals.node } },
    rules: {
      'no-undef': 'off',
      '@typescript-eslint/no-empty-object-type': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      // Backend HTML is shown by one component, which cleans it.
      'vue/no-v-html': 'error',
      'vue/no-restricted-html-elements': [
        'error',
        ...popups.map((name) => ({ element: `van-${name}`, message })),
      ],
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            { group: popups.map((name) => `vant/*/${name}`), message },
            { group: ['vant'], importNamePattern: '(Popup|Sheet|Dialog|ImagePreview)$', message },
          ],
        },
      ],
    },
  },
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  { files: ['**/*.test.ts'], rules: { 'vue/one-component-per-file': 'off' } },
  // A fixture without dependencies is written so.
  { files: ['e2e/**'], rules: { 'no-empty-pattern': 'off' } },
  {
    files: ['src/**'],
    ignores: ['src/host/**', 'src/**/*.test.ts'],
    rules: {
      'no-restricted-globals': [
        'error',
        ...ofTheBrowser.map((name) => ({
          name,
          message: 'Only src/host touches the browser: use or extend its functions.',
        })),
      ],
    },
  },
  {
    // A test sets up whatever it needs.
    ignores: ['**/*.test.ts'],
    plugins: { layers: { rules: { downwards } } },
    rules: { 'layers/downwards': 'error' },
  },
  routeRules,
  failures,
  late,
  times,
  prettier,
)
