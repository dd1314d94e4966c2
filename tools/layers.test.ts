import { ESLint, Linter } from 'eslint'
import ts from 'typescript-eslint'
import { beforeAll, expect, it, vi } from 'vitest'
import { downwards } from './layers.ts'

vi.mock('node:fs', () => {
  const features: Record<string, string> = {
    'booking/Sheet.vue': "import { cancel } from '@/features/orders/cancel'",
    'orders/cancel.ts': "const refund = () => import('../pay/refund')",
    'pay/pages.ts': "import type { Course } from '../booking/course'",
  }
  return {
    readdirSync: () => Object.keys(features),
    readFileSync: (file: string) => features[file.split('src/features/')[1]],
  }
})

const eslint = new ESLint()

/** What the project's lint says about the layers of a file with this code. */
async function objections(filePath: string, code: string) {
  const isScript = filePath.endsWith('.vue') && !code.startsWith('<')
  const text = isScript ? `<script setup lang="ts">${code}</script>` : code
  const [{ messages }] = await eslint.lintText(text, { filePath })
  return messages
    .filter(({ ruleId, fatal }) => fatal || ruleId === 'layers/downwards')
    .map(({ message }) => message)
}

beforeAll(() => objections('src/main.ts', ''), 60_000)

const guide = 'src/subPackages/login/guide'

it.each([
  [`${guide}.vue`, "import { device } from '@/host/device'", 'which phone'],
  [`${guide}.vue`, "import Age from './age.vue'", 'a page'],
  [`${guide}.vue`, "import('@/pages/coach/index.vue')", 'a page'],
  [`${guide}.vue`, 'import(`./${name}.vue`)', 'a page'],
  [`${guide}.vue`, "import Popup from './other/SmsPopup.vue'", 'a page'],
  [`${guide}/Card.vue`, "import Guide from '../guide.vue'", 'a page'],
  ['src/App.vue', "type Age = typeof import('./subPackages/login/age.vue')", 'a page'],
  ['src/common/new.ts', "export * from '../chat/connect'", 'chat stands above common'],
  ['src/config/new.ts', "import '@/common/resetSession'", 'common stands above config'],
  ['src/chat/new.ts', "import '@/features/pay/payOrder'", 'features stands above chat'],
  ['src/host/new.ts', "import type { Position } from '@/api/model'", 'The phone'],
  ['src/host/New.vue', '<template><my-empty /></template>', 'The phone'],
  ['src/api/new.ts', "import '@/host/storage'", 'only declares'],
  ['src/common/new.ts', "import '../../sandbox/wire'", 'outside src'],
  ['sandbox/new.ts', "import { isMobile } from '../src/common/checks'", 'agree with itself'],
])('%s may not %s', async (file, code, reason) => {
  expect(await objections(file, code)).toEqual([expect.stringContaining(reason)])
})

it.each([
  [`${guide}.vue`, "import Swiper from './guide/GuideCardSwiper.vue'"],
  ['src/host/new.ts', "import { settings } from '@/settings'"],
  ['sandbox/new.ts', "import type { Device } from '../src/host/device'"],
])('%s may %s', async (file, code) => {
  expect(await objections(file, code)).toEqual([])
})

it.each([
  ['pay/refund.ts', "import '../booking/course'", 'pay → booking → orders → pay'],
  ['pay/pages.ts', "import { course } from '../booking/course'", 'pay → booking → orders → pay'],
  ['pay/pages.ts', "import type { Course } from '../booking/course'", undefined],
  ['booking/order.ts', "import '../pay/refund'", undefined],
])('in %s, %s closes the circle %s', (file, code, circle) => {
  const config: Linter.Config = {
    files: ['**/*.ts'],
    languageOptions: { parser: ts.parser },
    plugins: { layers: { rules: { downwards } } },
    rules: { 'layers/downwards': 'error' },
  }
  const messages = new Linter().verify(code, config, `src/features/${file}`)
  expect(messages.map(({ message }) => message)).toEqual(
    circle ? [expect.stringContaining(circle)] : [],
  )
})
