import { legTo, mirrored, radians, type Limb, type Pose } from './skeleton'

export interface Exercise {
  /** One round, in equal steps. A pose that stands twice is held. */
  poses: Pose[]
  /** How long a round takes. A clip holds a whole number of them, so that it loops. */
  seconds: number
  /** Never rests in a pose. */
  flows?: boolean
  /** From where it is seen: 0 from the side, 90 from the front. */
  view: number
  /** What stays in its place; by default the feet. */
  anchor?: 'hips' | 'hands' | 'leftFoot' | 'rightFoot'
  /** What touches the floor beside the feet: the body is turned until both do. */
  restsOn?: 'hand' | 'elbow' | 'shoulder'
  /** Takes more room sideways than upwards. */
  lies?: boolean
  gear?: 'dumbbells' | 'barbell' | 'kettlebell' | 'gloves' | 'bicycle' | 'mat'
  /** What stands in the room: a bench under the back, a stool under the hands, a bar to hang from. */
  furniture?: 'bench' | 'stool' | 'bar' | 'cable'
  /** The phase that tells most about it; by default that of the second pose. */
  peak?: number
}

export const bothSides = (...poses: Pose[]) => [...poses, ...poses.map(mirrored)]

// prettier-ignore
const stride: Pose[] = [
  { lean: 8, twist: 12, lift: 3, rightLeg: [32, 12, 1, 1, -8], leftLeg: [-24, -82, 1, 1, 95], rightArm: [-48, 35], leftArm: [30, 125] },
  { lean: 10, rightLeg: [20, -22, 1, 1, 0], leftLeg: [8, -102, 1, 1, 110], rightArm: [-18, 66], leftArm: [0, 92] },
  { lean: 9, twist: -10, rightLeg: [-18, -34, 1, 1, 42], leftLeg: [52, -48, 1, 1, 55], rightArm: [26, 122], leftArm: [-44, 40] },
  { lean: 8, twist: -15, lift: 20, rightLeg: [-30, -58, 1, 1, 82], leftLeg: [54, -4, 1, 1, 10], rightArm: [38, 134], leftArm: [-56, 26] },
]

/** Where a bicycle's crank turns, from the rider's hips. */
export const crank = { forwards: 44, down: 146, radius: 34 }

const pedalling = Array.from({ length: 12 }, (_, step): Pose => {
  const leg = (turn: number) =>
    legTo(
      crank.forwards - 12 + crank.radius * Math.cos(radians(turn)),
      crank.down - 14 + crank.radius * Math.sin(radians(turn)),
      14 - 10 * Math.cos(radians(turn)),
    )
  const [rightLeg, leftLeg] = [leg(step * 30), leg(step * 30 + 180)]
  return { lean: 36, curl: 14, nod: -36, arms: [22, 58], rightLeg, leftLeg }
})

const guard: Pose = {
  lean: 7,
  nod: 4,
  twist: 20,
  leftArm: [42, 152, 6, -10],
  rightArm: [22, 158, 6, -14],
  leftLeg: [26, 4, 6],
  rightLeg: [-6, -32, 6, 6, 22],
}
const ducked: Pose = {
  ...guard,
  lean: 24,
  leftLeg: [52, -14, 6],
  rightLeg: [18, -58, 6, 6, 40],
}
const jab: Pose = { ...guard, lean: 11, twist: 42, leftArm: [96, 98, -4] }
const cross: Pose = {
  ...guard,
  lean: 15,
  twist: -40,
  rightArm: [96, 98, -6],
  rightLeg: [-12, -34, 6, 6, 45],
}

const palmsTogether: Limb = [14, 125, 20, -44]
const treeLegs: Pose = { rightLeg: [0, 0, -3], leftLeg: [12, -20, 52, -68, 60] }
const treeCrown: Pose = { ...treeLegs, tilt: -4, arms: [172, 178, 10, -34] }
const warrior: Pose = {
  lean: -2,
  curl: -12,
  nod: -8,
  arms: [156, 162, 6, 0],
  leftLeg: [66, -4],
  rightLeg: [-42, -52, 4, 4, 34],
}
const sideBend: Pose = {
  tilt: 22,
  legs: [0, 0, 13],
  rightArm: [0, 0, 186, 226],
  leftArm: [0, 0, 24, -48],
}
const squatting: Pose = { lean: 38, nod: -24, legs: [80, -32, 10, 3], arms: [86, 92, 2] }
const planking: Pose = { lean: 70, nod: -14, legs: [-70, -70, 2, 2, 72], arms: [0, 0, 8, 2] }

/** A clip's seed may begin with any of these names. */
// prettier-ignore
export const exercises = {
  jog: { poses: bothSides(...stride), seconds: 0.75, flows: true, view: 8, anchor: 'hips' },
  cycling: { poses: pedalling, seconds: 1, flows: true, view: 0, anchor: 'hips', gear: 'bicycle' },

  squat: { seconds: 2, view: 28, gear: 'mat', poses: [{ legs: [0, 0, 8], arms: [4, 14, 10] }, squatting] },
  lunge: {
    seconds: 3, view: 18, gear: 'dumbbells', anchor: 'leftFoot',
    poses: [
      { leftLeg: [26, 14], rightLeg: [-22, -36, 4, 4, 40] },
      { lean: 5, leftLeg: [84, -4], rightLeg: [-10, -98, 4, 4, 80] },
    ],
  },
  curl: {
    seconds: 3, view: 42, gear: 'dumbbells',
    poses: bothSides({ legs: [0, 0, 6], arms: [0, 10, 10] }, { legs: [0, 0, 6], lean: -2, arms: [0, 10, 10], rightArm: [12, 145, 10, 4] }),
  },
  press: {
    seconds: 2, view: 82, gear: 'dumbbells',
    poses: [{ legs: [6, -6, 8], arms: [0, 0, 72, 172] }, { legs: [0, 0, 8], arms: [0, 0, 160, 182] }],
  },
  swing: {
    seconds: 1.5, view: 22, gear: 'kettlebell',
    poses: [
      { lean: 62, nod: -30, legs: [42, -12, 13, 6], arms: [-22, -26, -11] },
      { lean: -4, legs: [0, 0, 10], arms: [88, 94, -11] },
    ],
  },
  'push-up': {
    seconds: 2, view: 10, restsOn: 'hand', lies: true, gear: 'mat',
    poses: [planking, { lean: 84, nod: -14, legs: [-84, -84, 2, 2, 82], arms: [-92, 16, 24, -6] }],
  },

  'jumping-jack': {
    seconds: 1, flows: true, view: 86, anchor: 'hips',
    poses: [
      { legs: [12, -12, 2], arms: [0, 0, 12, 8] },
      { lift: 26, legs: [0, 0, 10, 10, 35], arms: [0, 0, 84, 100] },
      { legs: [12, -12, 22, 14], arms: [0, 0, 152, 196] },
      { lift: 26, legs: [0, 0, 10, 10, 35], arms: [0, 0, 84, 92] },
    ],
  },
  'high-knees': {
    seconds: 0.75, flows: true, view: 24, anchor: 'hips',
    poses: bothSides(
      { lean: 2, twist: 10, rightLeg: [96, -8, 3, 3, 35], leftLeg: [2, -6, 2, 2, 24], rightArm: [-42, 48], leftArm: [42, 138] },
      { lean: 3, lift: 14, legs: [26, -26, 3, 3, 36], arms: [0, 92] },
    ),
  },
  'jump-squat': {
    seconds: 1.5, flows: true, view: 26,
    poses: [
      { lean: 8, legs: [14, -10, 8], arms: [20, 50] },
      { ...squatting, arms: [-30, -10] },
      { ...squatting, lean: 40, arms: [-48, -30] },
      { lean: 4, lift: 8, legs: [6, -6, 7, 7, 40], arms: [90, 120] },
      { lean: -2, lift: 56, legs: [2, -8, 6, 6, 55], arms: [160, 172, 12] },
      { lean: 2, lift: 14, legs: [10, -8, 7, 7, 30], arms: [90, 110] },
    ],
  },
  climber: {
    seconds: 1, view: 10, restsOn: 'hand', lies: true, gear: 'mat', anchor: 'hips',
    poses: bothSides({ ...planking, lean: 80, leftLeg: [-60, -64, 2, 2, 66], rightLeg: [42, -88, 4, 4, 95] }),
  },

  'jab-cross': { seconds: 2, view: 14, gear: 'gloves', anchor: 'leftFoot', poses: [guard, jab, guard, jab, cross, guard, ducked, guard] },
  'front-kick': {
    seconds: 2, view: 14, gear: 'gloves', anchor: 'leftFoot',
    poses: [
      guard, jab, cross,
      { ...guard, lean: -4, leftLeg: [8, -4], rightLeg: [100, -10, 4, 4, 40] },
      { ...guard, lean: -20, nod: 18, leftLeg: [-2, -10], rightLeg: [98, 92, 4, 4, -50], rightArm: [-30, 10] },
      { ...guard, lean: -4, leftLeg: [8, -4], rightLeg: [84, -16, 4, 4, 40] },
      guard, ducked,
    ],
  },

  tree: {
    seconds: 6, view: 84, gear: 'mat', anchor: 'rightFoot',
    poses: [{ ...treeLegs, arms: palmsTogether }, treeCrown, { ...treeCrown, tilt: 6 }, { ...treeLegs, arms: [60, 130, 62, 50] }],
  },
  warrior: {
    seconds: 6, view: 16, gear: 'mat', anchor: 'leftFoot',
    poses: [
      { arms: palmsTogether, leftLeg: [42, 22], rightLeg: [-34, -36, 4, 4, 14] },
      warrior,
      { ...warrior, curl: -24 },
      { ...warrior, curl: 0, nod: 0, twist: 55, leftArm: [90, 90], rightArm: [-90, -90] },
    ],
  },
  'side-bend': { seconds: 6, view: 88, gear: 'mat', poses: bothSides({ legs: [0, 0, 13], arms: [0, 0, 88, 92] }, sideBend, sideBend) },
  'downward-dog': {
    seconds: 6, view: 8, restsOn: 'hand', lies: true, gear: 'mat',
    poses: [
      planking,
      { lean: 132, nod: 4, legs: [-32, -32, 2, 2, 16], arms: [46, 46, 5] },
      { lean: 136, curl: -4, nod: 8, legs: [-30, -30, 2, 2, 8], arms: [48, 48, 5] },
      planking,
      { lean: 48, curl: -30, nod: -18, legs: [-78, -86, 2, 2, 120], arms: [0, 0, 8, 2] },
    ],
  },

  'step-touch': {
    seconds: 2, flows: true, view: 84, anchor: 'hips',
    poses: bothSides(
      { legs: [22, -20, 14, 6], arms: [20, 110, 40, -10] },
      { tilt: 10, twist: 14, lift: 4, leftLeg: [4, -4, -2], rightLeg: [0, 0, 22, 22, 40], leftArm: [0, 0, 140, 150], rightArm: [0, 0, 44, -44] },
      { tilt: 4, legs: [20, -18, 12, 6], leftArm: [0, 0, 96, 170], rightArm: [0, 0, 44, -44] },
      { tilt: 12, twist: 14, lift: 4, leftLeg: [4, -4, -2], rightLeg: [0, 0, 24, 24, 40], leftArm: [0, 0, 146, 152], rightArm: [0, 0, 44, -44] },
    ),
  },
  'arm-wave': {
    seconds: 1.5, flows: true, view: 78, anchor: 'hips',
    poses: bothSides(
      { legs: [24, -22, 12, 4], arms: [0, 0, 140, 176] },
      { tilt: 13, lift: 6, leftLeg: [0, 0, 2], rightLeg: [50, -36, 24, -10, 45], leftArm: [0, 0, 122, 130], rightArm: [0, 0, 168, 216] },
    ),
  },
} satisfies Record<string, Exercise>

export type ExerciseName = keyof typeof exercises
