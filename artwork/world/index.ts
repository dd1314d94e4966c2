import type { Recipe } from '../kinds'
import { speech } from '../sound'
import { demonstration } from './actions'
import { medal } from './badges'
import { clip, emptyStage } from './clips'
import { course, hero, launch } from './covers'
import { dish } from './food'
import { gift } from './gifts'
import { goodsPhoto } from './goods'
import { invoice } from './invoices'
import { music } from './music'
import { portrait } from './people'
import { pinned } from './pinned'
import { gym } from './places'
import { post } from './posts'
import { route } from './routes'
import { selfie } from './selfies'

/** The sandbox's own pictures: any seed gives one, always the same. */
const kinds = new Map<string, (seed: string) => Recipe | undefined>([
  ['people', (seed) => portrait(seed)],
  ['people/female', (seed) => portrait(seed, 'female')],
  ['people/male', (seed) => portrait(seed, 'male')],
  ['selfies/female', (seed) => selfie(seed, 'female')],
  ['selfies/male', (seed) => selfie(seed, 'male')],
  ['courses', course],
  ['adverts', () => launch],
  ['heroes', hero],
  ['gyms', gym],
  ['food', dish],
  ['goods', goodsPhoto],
  ['posts', post],
  ['routes', route],
  ['maps', pinned],
  ['clips', (seed) => clip(seed)],
  ['clips/small', (seed) => clip(seed, 1 / 3)],
  ['actions', (seed) => demonstration(seed)],
  ['actions/small', (seed) => demonstration(seed, 1 / 4)],
  ['speech', speech],
  ['stages', emptyStage],
  ['music', music],
  ['gifts', gift],
  ['badges', (seed) => medal(seed)],
  ['badges/grey', (seed) => medal(seed, { isGrey: true })],
  ['invoices', invoice],
])

/** `world/<kind>/<seed>.png` */
export function worldRecipe(path: string): Recipe | undefined {
  const [, kind = '', seed = ''] = /^world\/(.+)\/([^/]+)\.\w+$/.exec(path) ?? []
  return kinds.get(kind)?.(seed)
}
