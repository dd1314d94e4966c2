import type { Point } from './geometry'

/** Where the simulated phone can be taken by name. */
export const cities: Record<string, Point> = {
  上海: { latitude: 31.2304, longitude: 121.4737 },
  杭州: { latitude: 30.2594, longitude: 120.1301 },
  北京: { latitude: 39.9215, longitude: 116.4435 },
}

/** A city by its name, or "latitude,longitude". */
export function pointAt(place: string): Point | undefined {
  const [latitude, longitude] = place.split(/[,，]/).map(Number)
  const point = cities[place.replace(/市$/, '')] ?? { latitude, longitude }
  return Number.isFinite(point.latitude + point.longitude) ? { ...point } : undefined
}
