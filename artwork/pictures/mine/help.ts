import { icon, spot, type Recipe } from '../../kinds'
import { grey, red } from '../../palette'

export default {
  'sorvek/empty/coache.png': spot('emoji:clipboard', { size: 320 }),
  'sorvek-miniapp/securityCenter/active.png': icon('ph:check-circle-fill', {
    color: red,
    size: 36,
  }),
  'sorvek-miniapp/securityCenter/inactive.png': icon('ph:circle-bold', { color: grey, size: 36 }),
} satisfies Record<string, Recipe>
