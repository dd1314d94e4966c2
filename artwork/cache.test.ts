import { mkdtemp, readdir, utimes, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { expect, it } from 'vitest'
import { tidy } from './cache'

it('lets go of the files that were read least lately once there are too many', async () => {
  const folder = `${await mkdtemp(`${tmpdir()}/cache-`)}/`
  for (const [name, readAt] of Object.entries({ new: 3, old: 1, used: 2 })) {
    await writeFile(folder + name, 'ten bytes.')
    await utimes(folder + name, readAt, 0)
  }
  await tidy(folder, 20)
  expect((await readdir(folder)).sort()).toEqual(['new', 'used'])
})
