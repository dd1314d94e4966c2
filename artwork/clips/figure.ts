import { flat, shape, stroke, type Part } from '../parts'
import type { Exercise } from './exercises'
import {
  ball,
  barHeight,
  bench,
  bicycle,
  cableTower,
  dumbbell,
  kettlebell,
  plate,
  post,
  rod,
  saddleHeight,
  taper,
  tower,
  type Spot,
} from './gear'
import { shaded, type Look } from './looks'
import {
  along,
  between,
  poseAt,
  radians,
  skeleton,
  type Axes,
  type Point,
  type Side,
  type Skeleton,
} from './skeleton'

type Camera = (point: Point) => Spot

/** Somebody at `phase` (0 to 1) of an exercise. The floor is at y = 0; they are some 400 tall. */
export function figure(exercise: Exercise, phase: number, look: Look): Part[] {
  const pose = poseAt(exercise.poses, phase, exercise.flows)
  const body = skeleton(pose)
  const lift = Math.max(pose.lift ?? 0, 0)
  const see = camera(exercise, body, lift)
  const { left, right } = body

  // The left side is the far one: the more it is behind the trunk, the darker.
  const far = shaded(look, 0.16 * Math.cos(radians(exercise.view)))
  const trunkDepth = see(body.waist).depth
  const layers = [
    ...equipment(exercise, body, see),
    { depth: trunkDepth, parts: [...trunk(body, see, look), ...head(body, see, look)] },
    { depth: -Infinity, parts: leg(left, see, far, exercise) },
    { depth: trunkDepth - 0.1, parts: leg(right, see, look, exercise) },
    ...arm(left, see, far, exercise),
    ...arm(right, see, look, exercise),
  ]
  if (exercise.gear === 'bicycle')
    layers.push({ depth: trunkDepth - 0.2, parts: bicycle(see(body.hips), see(right.hand), phase) })
  if (exercise.gear === 'kettlebell') {
    const [elbow, hand] = [between(left.elbow, right.elbow), between(left.hand, right.hand)]
    layers.push({ depth: trunkDepth - 0.2, parts: kettlebell(see(elbow), see(hand)) })
  }

  const xs = [left.toe, left.heel, right.toe, right.heel, body.collar].map((joint) => see(joint).x)
  const [from, to] = [Math.min(...xs), Math.max(...xs)]
  return [
    flat((from + to) / 2, 0, (to - from) / 2 + 44 - lift / 3, 9, '#1A0A10', 0.16),
    ...layers.toSorted((a, b) => a.depth - b.depth).flatMap(({ parts }) => parts),
  ]
}

/** A barbell, and what stands in the room, each piece at its own depth. */
function equipment({ gear, furniture, view }: Exercise, body: Skeleton, see: Camera) {
  const grip = between(body.left.hand, body.right.hand)
  const beside = (...lengths: number[]) => lengths.map((by) => see(along(grip, [0, 0, 1], by)))
  const [hands, hips] = [see(grip), see(body.hips)]
  const behind = (parts: Part[]) => ({ depth: -Infinity, parts })
  const layers = []
  if (gear === 'barbell') {
    const [far, near] = beside(130, -130)
    layers.push(
      behind(plate(far, view)),
      { depth: hands.depth, parts: [rod(far, near)] },
      { depth: Infinity, parts: plate(near, view) },
    )
  }
  if (furniture === 'bar') {
    const [far, near] = beside(150, -150)
    layers.push(behind([rod(far, near), post(far), post(near)]))
  }
  if (furniture === 'bench')
    layers.push(behind(bench(see(body.head).x - 40, hips.x + 44, hips.y + 19)))
  if (furniture === 'stool') layers.push(behind(bench(hands.x - 110, hands.x + 12, hands.y + 7)))
  if (furniture === 'cable') layers.push(behind(cableTower(hands)))
  return layers
}

/** Stands the body on the floor, and looks at it. */
function camera(exercise: Exercise, body: Skeleton, lift: number): Camera {
  const { view, restsOn, anchor, gear, furniture } = exercise
  const { left, right } = body
  const [hind] = [left.toe, right.toe].toSorted((a, b) => a[0] - b[0])
  const rest = restsOn && right[restsOn]
  const slope = rest ? Math.atan((rest[1] - hind[1]) / (rest[0] - hind[0])) : 0
  const turned = ([x, y, z]: Point): Spot => {
    const forwards = x * Math.cos(slope) + y * Math.sin(slope)
    return {
      x: forwards * Math.cos(radians(view)) + z * Math.sin(radians(view)),
      y: x * Math.sin(slope) - y * Math.cos(slope),
      depth: forwards * Math.sin(radians(view)) - z * Math.cos(radians(view)),
    }
  }

  const joints = [left, right].flatMap(({ toe, heel, knee, hand }) => [toe, heel, knee, hand])
  const lowest = Math.max(
    ...joints.map((joint) => turned(joint).y + 8),
    ...[body.hips, body.collar].map((joint) => turned(joint).y + 20),
  )
  const hands = between(left.hand, right.hand)
  const standsAt = gear === 'bicycle' ? saddleHeight : lowest + lift
  const floor = furniture === 'bar' ? turned(hands).y + barHeight : standsAt
  const anchors = { hands, hips: body.hips, leftFoot: left.ankle, rightFoot: right.ankle }
  const middle = turned(anchor ? anchors[anchor] : between(left.toe, right.toe)).x
  return (point) => {
    const { x, y, depth } = turned(point)
    return { x: x - middle, y: y - floor, depth }
  }
}

/** The room that the joints take in a whole round: from the anchor, and above the floor. */
export function extentOf(exercise: Exercise) {
  const spots = exercise.poses.flatMap((pose) => {
    const body = skeleton(pose)
    const ends = [body.left, body.right].flatMap(({ toe, heel, hand }) => [toe, heel, hand])
    return [...ends, body.head, body.hips].map(camera(exercise, body, pose.lift ?? 0))
  })
  if (exercise.furniture === 'cable') spots.push({ x: tower.x + 40, y: -tower.height, depth: 0 })
  const xs = spots.map(({ x }) => x)
  const [left, right] = [Math.min(...xs), Math.max(...xs)]
  return {
    middle: (left + right) / 2,
    width: right - left,
    height: -Math.min(...spots.map(({ y }) => y)),
  }
}

/** How far the middle of a whole round is from the anchor, so that a stage can centre it. */
export const middleOf = (exercise: Exercise) => extentOf(exercise).middle

function leg(side: Side, see: Camera, look: Look, { gear }: Exercise): Part[] {
  const [hip, knee, ankle, heel, toe] = [side.hip, side.knee, side.ankle, side.heel, side.toe].map(
    see,
  )
  const calf = see(between(side.knee, side.ankle, 0.32))
  const cuff = see(between(side.knee, side.ankle, 0.8))
  const hem = see(between(side.hip, side.knee, 0.62))
  const bare = (color: string) => [
    taper(hip, 19.5, knee, 12.5, color),
    taper(knee, 12.5, calf, 13, color),
    taper(calf, 13, cuff, 8.5, color),
  ]
  const shoe = gear === 'mat' && look.isBarefoot ? look.skin : look.shoes
  return [
    taper(cuff, 8, ankle, 7, look.skin),
    ...bare(look.isWoman ? look.bottom : look.skin),
    ...(look.isWoman ? [] : [taper(hip, 21, hem, 17.5, look.bottom, 'cut')]),
    taper(ankle, 8, toe, 6, shoe),
    taper(heel, 8.5, toe, 7, shoe),
  ]
}

function arm(side: Side, see: Camera, look: Look, { gear, view }: Exercise) {
  const [shoulder, elbow, hand] = [side.shoulder, side.elbow, side.hand].map(see)
  const sleeve = see(between(side.shoulder, side.elbow, 0.5))
  const girth = look.isWoman ? 0.88 : 1.05
  // Seen from the front, arms are before the trunk even when they hang beside it.
  const ahead = 24 * Math.sin(radians(view)) ** 2
  const upper = [
    taper(shoulder, 12.5 * girth, elbow, 9 * girth, look.skin),
    ...(look.isWoman ? [] : [taper(shoulder, 14.5, sleeve, 13, look.sleeves, 'cut')]),
  ]
  const lower = [
    taper(elbow, 9 * girth, hand, 6 * girth, look.skin),
    ...(gear === 'dumbbells' ? dumbbell(hand) : []),
    gear === 'gloves' ? ball(hand, 17, look.gloves) : ball(hand, 8.5, look.skin),
  ]
  return [
    { depth: shoulder.depth + ahead, parts: upper },
    { depth: Math.max(shoulder.depth, hand.depth) + ahead + 0.1, parts: lower },
  ]
}

function trunk(body: Skeleton, see: Camera, look: Look): Part[] {
  const { hips, waist, collar, belly, chest } = body
  /** The two edges of the trunk where it is so wide and so deep, each from its middle. */
  function edges(middle: Point, { up, left, front }: Axes, wide: number, deep: number) {
    const at = see(middle)
    const step = (direction: Point) => {
      const { x, y } = see(along(middle, direction, 1))
      return [x - at.x, y - at.y]
    }
    const [upX, upY] = step(up)
    const across = [-upY, upX].map((value) => value / Math.hypot(upX, upY))
    const reach = (direction: Point) =>
      step(direction)[0] * across[0] + step(direction)[1] * across[1]
    const half = Math.hypot(wide * reach(left), deep * reach(front))
    return [1, -1].map(
      (sign) => `${at.x + sign * half * across[0]} ${at.y + sign * half * across[1]}`,
    )
  }
  const slim = look.isWoman ? 4 : 0
  const seat = edges(hips, belly, 34, 22)
  const belt = edges(between(hips, waist, 0.42), belly, 31 - slim, 21 - slim / 2)
  const middle = edges(waist, belly, 27 - slim * 1.6, 20 - slim)
  const breast = edges(between(waist, collar, 0.55), chest, 35 - slim * 1.4, 24 - slim / 4)
  const yoke = edges(along(collar, chest.up, 2), chest, 40 - slim * 2, 22 - slim)
  const neck = edges(along(collar, chest.up, 6), chest, 10, 9)
  const throat = see(along(along(collar, chest.up, -16), chest.front, 12))
  const crotch = see(along(hips, belly.up, -34))
  return [
    shape(`M${belt[0]}L${seat[0]}Q${crotch.x} ${crotch.y} ${seat[1]}L${belt[1]}Z`, look.bottom),
    shape(
      `M${belt[0]}Q${middle[0]} ${breast[0]}Q${yoke[0]} ${neck[0]}L${neck[1]}` +
        `Q${yoke[1]} ${breast[1]}Q${middle[1]} ${belt[1]}Z`,
      look.top,
    ),
    stroke(`M${belt[0]}L${belt[1]}`, look.top, 3),
    taper(see(along(collar, chest.up, 1)), 9.5, see(body.head), 9, look.neck),
    shape(`M${neck[0]}Q${throat.x} ${throat.y} ${neck[1]}Z`, look.neck),
  ]
}

function head({ head: middle, face, hips }: Skeleton, see: Camera, look: Look): Part[] {
  const at = (front: number, up: number, left = 0) =>
    see(along(along(along(middle, face.front, front), face.up, up), face.left, left))
  const centre = at(0, 0)
  const inSight = (spots: Spot[], least: number) =>
    spots.filter(({ depth }) => depth - centre.depth > least)
  // The hair swings with the hips, a little late.
  const sway = Math.sin(see(hips).y / 9) * 5
  const [knot, loose] = [at(-24, 17), at(-40, 4, 8)]
  // What would hang through the floor lies on it, away from the body.
  const tail = { ...loose, x: loose.x - Math.max(loose.y + 8, 0), y: Math.min(loose.y, -8) }
  const lying = Math.max(tail.y + 35, 0)
  const isBehindNeck = centre.depth - tail.depth > 34
  const tip = {
    ...tail,
    x: tail.x + (tail.x - knot.x) * 0.4 + sway - lying * 0.5 + (isBehindNeck ? 18 : 0),
    y: tail.y + 32 - lying,
  }
  const smile = [at(21, -12, -5), at(22, -16), at(21, -12, 5)]
  return [
    ...(look.isWoman
      ? [taper(knot, 8, tail, 10, look.hair), taper(tail, 10, tip, 2.5, look.hair)]
      : []),
    ball(at(-3, 7), 22.5, look.hair),
    taper(at(4, -1), 19, at(7, -11), 13.5, look.skin),
    taper(at(21, -2), 2, at(23.5, -6), 3, look.skin),
    taper(at(-8, 17, -9), 11, at(11, 20, 8), 8, look.hair),
    taper(at(-8, 16, 10), 10.5, at(11, 19, -9), 7.5, look.hair),
    ...inSight([at(-1, -4, -20), at(-1, -4, 20)], -9).map((ear) => ball(ear, 4.5, look.skin)),
    ...inSight([at(16, -1.5, -8), at(16, -1.5, 8)], 0).map((eye) => ball(eye, 2.3, look.hair)),
    ...(inSight(smile, 8).length === 3
      ? [
          stroke(
            `M${smile[0].x} ${smile[0].y}Q${smile[1].x} ${smile[1].y} ${smile[2].x} ${smile[2].y}`,
            '#B8564A',
            2,
          ),
        ]
      : []),
  ]
}
