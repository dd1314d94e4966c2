import { readFileSync } from 'node:fs'
import { marked } from 'marked'
import type { Protocol } from '../../../src/api/mineSettings'
import { settings } from '../../../src/settings'

/** The documents in `protocols/`, by the ids under which the app asks for them. */
const agreements = {
  '1719533594318778369': 'user-agreement',
  '1719535835859693569': 'privacy-policy',
  '1719538263447351297': 'minors-agreement',
  '1719537522271891458': 'real-name-agreement',
  '1719538726423015425': 'recharge-agreement',
  '1935216754012565505': 'privilege-agreement',
  '1719540396146077698': 'coach-liability',
  '1719540522981830657': 'recording-authorization',
  '1719540337908166658': 'emergency-contact',
}
const notices = {
  '1719540581651755010': 'account-deletion',
  '1719643755427442689': 'collected-information',
  '1719643831138824193': 'shared-information',
  '1719643988806905857': 'sport-risk',
  '1719643901234032642': 'product-introduction',
  '1899364292507385858': 'alarm-notice',
  '1799486533493854210': 'energy-rules',
  '2021066817099640834': 'draw-rules',
}
/** Shown only as web pages, in a folder of this name. */
const webPages = {
  'police-user': 'alarm-notice',
  '70': 'energy-store-rules',
  mobile: 'mobile-terms',
  unicom: 'unicom-terms',
}

const files = new Map(Object.entries({ ...agreements, ...notices, ...webPages }))
export const protocolIds = [...files.keys()]

/** A document's first line is its title. */
export function protocolById(id: string): Protocol | undefined {
  const file = files.get(id)
  if (!file) return undefined
  const text = readFileSync(new URL(`protocols/${file}.md`, import.meta.url), 'utf8')
  const [title, ...lines] = text.replaceAll('{servicePhone}', settings.servicePhone).split('\n')
  return {
    id,
    title: title.replace('# ', ''),
    content: marked.parse(lines.join('\n'), { async: false }),
  }
}

/** What the app's list of agreements offers. */
export const protocolList = () => Object.keys(agreements).map((id) => protocolById(id)!)
