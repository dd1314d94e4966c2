/**
 * Whatever reads a time in the phone's own zone is wrong for whoever is abroad, and nobody here
 * would see it. `src/common/beijing.ts` reads, reckons and writes all times of the app.
 */
const message = 'Times are Beijing’s, whichever zone the phone is in: use `@/common/beijing`.'

/** `Date.now()` is the same everywhere, and so is a number's `toLocaleString`. */
const ofTheZone = [
  'NewExpression[callee.name="Date"]',
  'CallExpression[callee.name="Date"]',
  'MemberExpression[object.name="Date"][property.name="parse"]',
  'MemberExpression[property.name=/^(get(FullYear|Month|Date|Day|Hours|Minutes|Seconds|TimezoneOffset)|toLocale(Date|Time)String|to(Date|Time)String)$/]',
  'MemberExpression[object.name="Intl"][property.name="DateTimeFormat"]',
].map((selector) => ({ selector, message }))

export default {
  files: ['src/**', 'hybrid/**'],
  // The simulated phone has a clock of its own.
  ignores: ['src/host/**', 'src/common/beijing.ts', '**/*.test.ts'],
  rules: {
    '@typescript-eslint/no-restricted-imports': [
      'error',
      { name: 'dayjs', allowTypeImports: true, message },
    ],
    'no-restricted-syntax': ['error', ...ofTheZone],
    'vue/no-restricted-syntax': ['error', ...ofTheZone],
  },
}
