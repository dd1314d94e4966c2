import { basicResourceVersions } from '../../../src/api/common'
import { getVersion, versionsList } from '../../../src/api/mineSettings'
import { answer, page, refuse } from '../../answer'
import { newerVersion } from '../../world/shell/updates'
import { versionById, versionsOf } from '../../world/shell/versions'

answer(versionsList, ({ query }) => {
  const versions = versionsOf(query.versionDate)
  return page(
    versions.map(({ id, name, updateTime }) => ({ id, name, updateTime })),
    query,
  )
})

answer(getVersion, ({ query }) => {
  const version = versionById(query.id) ?? refuse('版本不存在')
  return { explain: Buffer.from(version.notes).toString('base64') }
})

answer(basicResourceVersions, newerVersion)
