/**
 * A pose is a handful of angles in degrees, all against the room and not against the joint before:
 * what you see from the side is what you write.
 */
export interface Pose {
  /** The trunk: 0 upright, 90 face down, -90 on the back. */
  lean?: number
  /** How much further the chest bends: a round back above 0, a hollow one below. */
  curl?: number
  /** The trunk to its left. */
  tilt?: number
  /** The left shoulder forwards. */
  twist?: number
  /** The head against the chest: down above 0. */
  nod?: number
  /** Both sides alike; `left…` and `right…` overrule it. */
  arms?: Limb
  leftArm?: Limb
  rightArm?: Limb
  legs?: Limb
  leftLeg?: Limb
  rightLeg?: Limb
  /** Above the floor, in units of which a person has some 400. */
  lift?: number
}

/**
 * The upper and the lower bone: 0 hangs down, 90 points forwards, 180 up, -90 backwards. Then how
 * far each is spread to its own side (90 level, 180 up), and how far the toes point down.
 */
export type Limb = [
  upper: number,
  lower: number,
  upperOut?: number,
  lowerOut?: number,
  toes?: number,
]

/** Forwards, upwards and to the person's left. */
export type Point = readonly [x: number, y: number, z: number]

export const bones = { spine: 60, neck: 40, upperArm: 64, forearm: 60, thigh: 98, shin: 96 }

export const radians = (degrees: number) => (degrees * Math.PI) / 180
const sin = (degrees: number) => Math.sin(radians(degrees))
const cos = (degrees: number) => Math.cos(radians(degrees))

/** From a point, so far in a direction. */
export const along = ([x, y, z]: Point, [dx, dy, dz]: Point, length: number): Point => [
  x + dx * length,
  y + dy * length,
  z + dz * length,
]

export const between = (from: Point, to: Point, part = 0.5) =>
  along(along(from, from, -part), to, part)

/** The directions of a part of the trunk. */
export interface Axes {
  up: Point
  front: Point
  left: Point
}

function axes(lean: number, tilt: number, twist: number): Axes {
  const turn = ([x, y, z]: Point): Point => {
    const [x1, z1] = [x * cos(twist) + z * sin(twist), z * cos(twist) - x * sin(twist)]
    const [y2, z2] = [y * cos(tilt) - z1 * sin(tilt), z1 * cos(tilt) + y * sin(tilt)]
    return [x1 * cos(lean) + y2 * sin(lean), y2 * cos(lean) - x1 * sin(lean), z2]
  }
  return { front: turn([1, 0, 0]), up: turn([0, 1, 0]), left: turn([0, 0, 1]) }
}

const pointing = (swing: number, out: number, side: number): Point => [
  sin(swing) * cos(out),
  -cos(swing) * cos(out),
  sin(out) * side,
]

type Whole = Required<Omit<Pose, 'arms' | 'legs'>>

const filled = ([upper, lower, upperOut = 4, lowerOut = upperOut, toes = 0]: Limb): Limb => [
  upper,
  lower,
  upperOut,
  lowerOut,
  toes,
]

function whole({ arms = [0, 8, 8], legs = [0, 0], ...pose }: Pose): Whole {
  return {
    ...{ lean: 0, curl: 0, tilt: 0, twist: 0, nod: 0, lift: 0, ...pose },
    leftArm: filled(pose.leftArm ?? arms),
    rightArm: filled(pose.rightArm ?? arms),
    leftLeg: filled(pose.leftLeg ?? legs),
    rightLeg: filled(pose.rightLeg ?? legs),
  }
}

/** The same with the other side. */
export function mirrored(pose: Pose): Pose {
  const { leftArm, rightArm, leftLeg, rightLeg, tilt, twist, ...rest } = whole(pose)
  return {
    ...rest,
    tilt: -tilt,
    twist: -twist,
    leftArm: rightArm,
    rightArm: leftArm,
    leftLeg: rightLeg,
    rightLeg: leftLeg,
  }
}

/** The pose at `phase` (0 to 1) of a round: it rests in each of them, or flows through them. */
export function poseAt(poses: Pose[], phase: number, flows = false): Pose {
  const at = phase * poses.length
  const t = at % 1
  const eased = t * t * (3 - 2 * t)
  const weights = flows
    ? [
        (-t * (1 - t) ** 2) / 2,
        1 - 2.5 * t ** 2 + 1.5 * t ** 3,
        t / 2 + 2 * t ** 2 - 1.5 * t ** 3,
        (-(t ** 2) * (1 - t)) / 2,
      ]
    : [0, 1 - eased, eased, 0]
  const near = [-1, 0, 1, 2].map((i) => whole(poses.at((Math.floor(at) + i) % poses.length)!))
  const mix = (values: number[]) => values.reduce((sum, value, i) => sum + value * weights[i], 0)
  return Object.fromEntries(
    Object.entries(near[0]).map(([name, first]) => {
      const values = near.map((pose) => pose[name as keyof Whole])
      if (!Array.isArray(first)) return [name, mix(values as number[])]
      return [name, first.map((_, i) => mix((values as number[][]).map((limb) => limb[i])))]
    }),
  )
}

/** Where the joints are, with the middle of the hips at 0. */
export function skeleton(pose: Pose) {
  const { lean, curl, tilt, twist, nod, ...limbs } = whole(pose)
  const belly = axes(lean, tilt * 0.7, twist * 0.3)
  const chest = axes(lean + curl, tilt * 1.2, twist)
  const face = axes(lean + curl + nod, tilt, twist * 0.2)
  const hips: Point = [0, 0, 0]
  const waist = along(hips, belly.up, bones.spine)
  const collar = along(waist, chest.up, bones.spine)
  const nape = along(collar, chest.up, 14)

  function side(sign: number, arm: Limb, leg: Limb) {
    const shoulder = along(along(collar, chest.up, -9), chest.left, 31 * sign)
    const elbow = along(shoulder, pointing(arm[0], arm[2]!, sign), bones.upperArm)
    const hand = along(elbow, pointing(arm[1], arm[3]!, sign), bones.forearm)
    const hip = along(hips, belly.left, 15 * sign)
    const knee = along(hip, pointing(leg[0], leg[2]!, sign), bones.thigh)
    const ankle = along(knee, pointing(leg[1], leg[3]!, sign), bones.shin)
    const foot = pointing(90 - leg[4]!, 10 + Math.abs(leg[2]!) * 0.6, sign)
    const heel = along(along(ankle, pointing(-leg[4]!, 0, sign), 6), foot, -3)
    return { shoulder, elbow, hand, hip, knee, ankle, heel, toe: along(heel, foot, 32) }
  }

  return {
    ...{ hips, waist, collar, nape, belly, chest, face },
    head: along(nape, face.up, bones.neck - 17),
    left: side(1, limbs.leftArm, limbs.leftLeg),
    right: side(-1, limbs.rightArm, limbs.rightLeg),
  }
}

export type Skeleton = ReturnType<typeof skeleton>
export type Side = Skeleton['left']

/** The leg whose ankle is so far in front of the hip and so far below it. */
export function legTo(forwards: number, down: number, toes = 0): Limb {
  const degrees = 180 / Math.PI
  const straight = Math.atan2(forwards, down) * degrees
  const bend = Math.acos(Math.hypot(forwards, down) / (bones.thigh + bones.shin)) * degrees
  return [straight + bend, straight - bend, 2, 2, toes]
}

/** The same pose with both hands so far in front of the hips and so far above them. */
export function reaching(pose: Pose, forwards: number, up: number): Pose {
  const [x, y] = skeleton(pose).right.shoulder
  const straight = Math.atan2(forwards - x, y - up) / radians(1)
  const reach = Math.hypot(forwards - x, y - up) / (bones.upperArm + bones.forearm)
  const bend = Math.acos(Math.min(reach, 1)) / radians(1)
  return { ...pose, arms: [straight - bend, straight + bend] }
}
