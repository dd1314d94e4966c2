import { coarse, distance, districts, inSameCity, type Point } from '../shell/regions'
import { chance } from '../sport/chance'
import { seeded } from '../state'
import { profileOf } from './profiles'

/** What each phone reported last. */
const reports = seeded(() => new Map<string, Point & { cityCode: string }>())

export const reportPosition = (userId: string, report: Point & { cityCode: string }) =>
  void reports().set(userId, { ...coarse(report), cityCode: report.cityCode })

/** Where the phone was last, or else where the profile was written. */
export function districtOf(userId: string) {
  const code = reports().get(userId)?.cityCode ?? profileOf(userId)?.cityCode ?? ''
  return (
    districts.find((district) => district.code === code) ??
    districts.find((district) => inSameCity(district.code, code))
  )
}

/** Without a report, somewhere within two kilometres of the district's centre. */
function positionOf(userId: string): Point {
  const { latitude, longitude } = districtOf(userId) ?? districts[0]
  const aside = (axis: string) => (chance(userId, axis) - 0.5) * 0.03
  return (
    reports().get(userId) ?? {
      latitude: latitude + aside('north'),
      longitude: longitude + aside('east'),
    }
  )
}

export const kmBetween = (userId: string, other: string) =>
  Math.round(distance(positionOf(userId), positionOf(other)) / 100) / 10
