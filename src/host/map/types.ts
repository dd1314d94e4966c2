/** As numbers or as their texts, so that a record of the backend can be shown as it came. */
export interface Position {
  latitude: number | string
  longitude: number | string
}

export interface MapMarker extends Position {
  /** Several markers may have the same. */
  id: string | number
  /** What stands there. */
  name?: string
  /** A picture whose foot stands on the place. Without one: a pin. */
  iconPath?: string
  /** Px. */
  width?: number
  height?: number
  /** Degrees clockwise from north: the picture lies flat on the place and points there. */
  heading?: number
}

export interface MapLine {
  /** A point is never changed, only added or replaced; a line that keeps its points costs nothing. */
  points: Position[]
  color?: string
  /** Px. */
  width?: number
  /** Px of white on either side. */
  borderWidth?: number
  /** Shows which way it leads. */
  arrows?: boolean
}
