import type { ProjectTypeParent } from '@/api/sport'

const run = { name: '跑步', icon: 'i-ph-person-simple-run-fill', movementType: 1 } as const
const hike = { name: '徒步', icon: 'i-ph-person-simple-hike-fill', movementType: 2 } as const
const ride = { name: '骑行', icon: 'i-ph-person-simple-bike-fill', movementType: 3 } as const

/** A sport that the app doesn't know reads as hiking. */
export const lookOf = (sport: ProjectTypeParent) => [run, hike, ride][sport] ?? hike
