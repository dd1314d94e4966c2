/** Shapes that every area of the backend shares. A record that belongs to one area lives there. */

/** The body of every backend reply but the login's. Callers of an endpoint see `data` alone. */
export interface ApiEnvelope<T = unknown> {
  /** 200: done. Everything else is a refusal, explained by `msg`. */
  code: number
  msg: string
  data?: T
  /** False: the user is to read `msg`, however quietly the call was sent. */
  success?: boolean
}

export interface PageQuery {
  /** From 1. */
  current: number
  size: number
}

export interface PageResult<T> {
  records: T[]
  /** Of all pages together. */
  total: number
  pages: number
}

/** 1: yes. */
export type Flag = 0 | 1

export const male = 1 as const
export const female = 2 as const
export type Sex = typeof male | typeof female

/** Who sees what somebody wrote. */
export const seenBy = { author: 0, everyone: 1, followers: 2 } as const
export type Visibility = (typeof seenBy)[keyof typeof seenBy]

/** A user of this app, or a coach. */
export const role = { user: 1, coach: 2 } as const
export type Role = (typeof role)[keyof typeof role]

/** How an ordered lesson is given. Those with a free coach are of the kind `gym` too. */
export const orderKind = { door: 1, online: 2, package: 4, gym: 7 } as const
export type OrderKind = (typeof orderKind)[keyof typeof orderKind]

/** A figure that may come as text: "65.5". Empty text: not known. */
export type Numeric = number | string

/** Of the phone or of a place. Empty texts where it isn't known. */
export interface Position {
  latitude: Numeric
  longitude: Numeric
}

/** What the app reports about its use. */
export interface UsageEvent {
  code: string
  /** The user's city, empty when it isn't known. */
  cityCode: string
  /** The phone's platform, "android" or "ios". */
  os: string
  /** The phone's brand, empty when it isn't known. */
  deviceName: string
  appVersion?: string
  /** The sport's name, in the events of a sport. */
  motionType?: string
  /** What the event is about, in the events of a booked coach. */
  sourceId?: string
}
