import { readFileSync } from 'node:fs'
import { marked } from 'marked'
import { settings } from '../../../src/settings'

/** The help centre's questions: each heading of `questions.md`, with the answer below it. */
export const questions = readFileSync(new URL('questions.md', import.meta.url), 'utf8')
  .replaceAll('{servicePhone}', settings.servicePhone)
  .split(/^# /m)
  .slice(1)
  .map((section, index) => {
    const [title, ...lines] = section.split('\n')
    return {
      id: String(1_899_365_001_120_020_001n + BigInt(index)),
      title,
      html: marked.parse(lines.join('\n'), { async: false }),
    }
  })
