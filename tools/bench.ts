/**
 * Measures the built app (of the present sources, or the folder in `DIST`) on a slowed-down phone. Each file in
 * `bench/` holds the measurements of an area: `npm run bench -- login` runs one, by its own name or
 * its area's.
 */
import { readdirSync } from 'node:fs'
import { startBench, type Measurements } from './slowPhone.ts'

const folder = new URL('bench/', import.meta.url)
const areas = readdirSync(folder).map(async (file) => {
  const table = (await import(new URL(file, folder).href)) as { default: Measurements }
  const area = file.replace(/\.ts$/, '')
  return Object.entries(table.default).map(([name, measure]) => ({ area, name, measure }))
})
const all = (await Promise.all(areas)).flat()

const wanted = process.argv[2]
const chosen = all.filter(({ area, name }) => !wanted || wanted === area || wanted === name)
if (!chosen.length) {
  console.error(`There is no "${wanted}", only: ${all.map(({ name }) => name).join(', ')}`)
  process.exit(1)
}

const bench = await startBench()
try {
  for (const { area, name, measure } of chosen) {
    console.log(`${area}: ${name}`)
    for (const [what, figure] of Object.entries(await measure(bench.newPhone))) {
      console.log(`  ${what.padEnd(40)}${figure}`)
    }
    await bench.reset()
  }
} finally {
  await bench.close()
}
