import { readFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import type { Page } from '@playwright/test'
import type { NodeResult } from 'axe-core'
import { colors } from '../src/styles/tokens.ts'

const axe = readFileSync(fileURLToPath(import.meta.resolve('axe-core/axe.min.js')), 'utf8')

/** What may stay as it is, as [rule, where, why]. */
const exceptions = [
  ['color-contrast', '.page-content [aria-hidden=true]', 'Drawn, not written to be read.'],
  ['color-contrast', '.van-calendar__day--disabled', 'A day that can’t be chosen.'],
  ['aria-required-children', '.van-calendar__days', 'The control has no rows,'],
  ['aria-required-parent', '.van-calendar__day', 'and offers no way to add them.'],
  ['aria-valid-attr-value', '.van-tab', 'Names a panel also where the page has none.'],
] as const

interface Finding extends Pick<NodeResult, 'any' | 'all' | 'none'> {
  rule: string
  help: string
  text: string
  html: string
}

/** What a field asks for and a struck-out price may be paler than other texts. */
const paleButSeen = 3

function tell({ rule, help, text, html, any, all, none }: Finding) {
  if (rule !== 'color-contrast') return [`${help}: ${html}`]
  const { fgColor, bgColor, contrastRatio, expectedContrastRatio } = [...any, ...all, ...none][0]
    .data
  const isPlaceholder = fgColor === colors.placeholder.toLowerCase()
  if (isPlaceholder && contrastRatio >= paleButSeen) return []
  return [
    `too pale: “${text}” in ${fgColor} on ${bgColor} has a contrast of ${contrastRatio}, not ${expectedContrastRatio}: ${html}`,
  ]
}

/**
 * What keeps the page in sight from being read in the sun or heard through a screen reader, by the
 * rules of WCAG 2 A and AA. Those for the document are left out: it can't be zoomed, or an iPhone
 * would zoom into every field.
 */
export async function barriersInSight(page: Page) {
  if (!(await page.evaluate(() => 'axe' in window))) await page.evaluate(axe)
  const found = await page.evaluate(async (spared) => {
    const { axe } = window as unknown as { axe: typeof import('axe-core') }
    const frame = document.querySelector('.page:not(.covered, .closing)')!
    const { violations } = await axe.run(frame, {
      runOnly: ['wcag2a', 'wcag2aa'],
      resultTypes: ['violations'],
      elementRef: true,
      selectors: false,
      iframes: false,
      preload: false,
    })
    return violations.flatMap(({ id: rule, help, nodes }) =>
      nodes
        .filter(({ element }) => !spared.some(([of, at]) => of === rule && element!.closest(at)))
        .map(({ element, any, all, none }) => ({
          ...{ rule, help, any, all, none },
          text: element!.textContent!.trim().slice(0, 30),
          html: (element!.cloneNode() as Element).outerHTML.slice(0, 200),
        })),
    )
  }, exceptions)
  return found.flatMap(tell)
}
