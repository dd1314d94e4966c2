import type { BodyReport } from '@/api/calculator'
import type { Numeric } from '@/api/model'
import { indices } from '@/features/health/indices'
import { colors } from '@/styles/tokens'

export const safeText = (value: Numeric | null | undefined) => String(value ?? '') || '--'

/** The report's cards: every figure but the BMI, which has the bar. */
export const metricsOf = (report: Partial<BodyReport>) =>
  indices
    .filter((index) => index.name !== 'BMI')
    .map((index) => ({
      ...index,
      value: report[`body${index.name}`],
      status: report[`body${index.name}_str`] ?? '',
      discourse: report[`body${index.name}_discourse`],
      suggestion: report[`body${index.name}_suggestion`],
      isArrowMetric: index.name === 'TDEE' || index.name === 'BF',
    }))

export type ShownMetric = ReturnType<typeof metricsOf>[number]

/** The first that fits holds: "低风险" is down. */
const trends = [
  ['normal', /正常/],
  ['down', /低|健身/],
  ['up', /高|肥胖|超重|风险/],
] as const

export const getTrend = (status: string) =>
  trends.find(([, words]) => words.test(status))?.[0] ?? 'normal'

const risks = {
  down: { picture: '3.8.7/circle1.png', color: '#4B5FDB' },
  normal: { picture: '3.8.7/circle2.png', color: colors.success },
  raised: { picture: '3.8.7/circle3.png', color: colors.warning },
  up: { picture: '3.8.7/circle4.png', color: colors.primary },
}

export const riskOf = (status: string) => risks[status === '中高风险' ? 'raised' : getTrend(status)]
