import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

/** The shell comes first: it is the same engine without a browser around it, and a third cheaper. */
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
]

/** The system's browser: `CHROMIUM` names it, else it is looked for on the path. */
export function chromium(): string | undefined {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  for (const name of names) {
    for (const folder of (process.env.PATH ?? '').split(delimiter)) {
      try {
        accessSync(join(folder, name), constants.X_OK)
        return join(folder, name)
      } catch {
        // Not here.
      }
    }
  }
  return undefined
}
