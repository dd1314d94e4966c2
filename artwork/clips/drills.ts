import { bothSides, exercises, type Exercise } from './exercises'
import { legTo, radians, reaching, type Limb, type Pose } from './skeleton'

/**
 * There and back in small steps, for a movement whose hands or feet must stay where they are:
 * `at` gets a way to tell each figure by its two ends.
 */
function sweep(at: (between: (start: number, end: number) => number) => Pose) {
  const poses = Array.from({ length: 12 }, (_, step) => {
    const part = (1 - Math.cos(radians(step * 30))) / 2
    return at((start, end) => start + (end - start) * part)
  })
  return { poses, flows: true, peak: 0.5 }
}

const sin = (degrees: number) => Math.sin(radians(degrees))
const cos = (degrees: number) => Math.cos(radians(degrees))

const standing: Pose = { legs: [0, 0, 6] }
const hinged: Pose = { lean: 62, nod: -22, legs: [30, -8, 6] }
const akimbo: Limb = [-10, 20, 40, -38]
const supine: Pose = { lean: -90, nod: 8, arms: [84, 88, 14], legs: legTo(115, 6) }
const tabletop: Pose = { ...supine, arms: [180, 180], legs: [178, 90, 3, 3, -65] }
const prone: Pose = { lean: 90, nod: -16, legs: [-86, -90, 3, 3, 168] }
const allFours: Pose = { lean: 77, nod: -4, arms: [0, 0, 4], legs: [0, -90, 3, 3, 165] }
const onElbows: Pose = { lean: 82, nod: -6, arms: [0, 90, 4, -8], legs: [-82, -82, 2, 2, 80] }
const crouched: Pose = { lean: 58, nod: -10, arms: [0, 0], legs: [100, -48, 12, 2, 25] }
const holdingAnkle: Pose = {
  lean: 3,
  rightLeg: [-10, -160, 3, 3, 200],
  rightArm: [-26, -22],
  leftArm: [80, 86],
}
const folded: Pose = { lean: 116, curl: 32, nod: 10, arms: [-4, -12], legs: [12, 4] }
const arched: Pose = { ...allFours, lean: 54, curl: 48, nod: 40 }
const hollow: Pose = { ...allFours, lean: 98, curl: -46, nod: -22 }

const onMat = { view: 10, gear: 'mat', lies: true, anchor: 'hips' } as const

/** What the action library demonstrates. A counted action takes two seconds, as it is counted. */
// prettier-ignore
export const drills = {
  'push-up': exercises['push-up'],
  'knee-push-up': {
    ...onMat, seconds: 2, anchor: undefined,
    ...sweep((between) => {
      const lean = between(55, 77)
      return reaching({ lean, nod: -10, legs: [-lean, -115, 2, 2, 165] }, 168 - 98 * sin(lean), -98 * cos(lean) - 3)
    }),
  },
  'floor-press': {
    ...onMat, seconds: 2, view: 20, gear: 'dumbbells',
    poses: [{ ...supine, arms: [180, 180, 6] }, { ...supine, arms: [84, 180, 40, 0] }],
  },
  'bench-press': {
    seconds: 3, view: 18, gear: 'barbell', furniture: 'bench', anchor: 'hips', peak: 0.3,
    poses: [[178, 180, 20, 16] as Limb, [62, 184, 44, 0] as Limb].map((arms) => ({ lean: -90, nod: 6, arms, legs: [86, -4, 12, 2] })),
  },

  'dumbbell-row': { seconds: 2, view: 20, gear: 'dumbbells', poses: [{ ...hinged, arms: [2, 2] }, { ...hinged, arms: [-98, -4, 12, 2] }] },
  'barbell-row': { seconds: 2, view: 42, gear: 'barbell', poses: [{ ...hinged, arms: [0, 0, 8] }, { ...hinged, arms: [-92, 4, 20, -3] }] },
  superman: {
    ...onMat, seconds: 2,
    poses: [{ ...prone, arms: [86, 88, 8] }, { lean: 80, curl: -16, nod: 0, arms: [110, 114, 8], legs: [-103, -106, 3, 3, 180] }],
  },
  'bird-dog': {
    ...onMat, seconds: 4,
    poses: bothSides(allFours, { ...allFours, rightArm: [96, 98], leftLeg: [-92, -92, 2, 2, 125] }),
  },
  'pull-up': {
    seconds: 3, view: 80, furniture: 'bar', anchor: 'hands',
    ...sweep((between) => {
      const upper = between(158, 38)
      const lower = 180 - Math.asin((44 - 64 * sin(upper)) / 60) / radians(1)
      return { nod: between(0, -12), arms: [0, 0, upper, lower], legs: [8, -36, 1, -2, 60] }
    }),
  },
  deadlift: {
    seconds: 3, view: 40, gear: 'barbell',
    poses: [{ ...standing, arms: [12, 12, 8] }, { lean: 68, nod: -26, arms: [-5, -5, 8], legs: [68, -14, 6] }],
  },

  press: exercises.press,
  'lateral-raise': { seconds: 2, view: 86, gear: 'dumbbells', poses: [{ ...standing, arms: [0, 8, 14, 12] }, { ...standing, arms: [0, 20, 90, 82] }] },
  'front-raise': { seconds: 2, view: 28, gear: 'dumbbells', poses: [{ ...standing, arms: [8, 14] }, { ...standing, arms: [88, 94] }] },
  'pike-push-up': {
    ...onMat, seconds: 2, anchor: undefined,
    ...sweep((between) => {
      const legs = between(30, 43)
      return reaching({ lean: between(136, 140), legs: [-legs, -legs, 2, 2, 40] }, 230 - 194 * sin(legs), -22 - 194 * cos(legs))
    }),
  },

  curl: { ...exercises.curl, seconds: 4 },
  'barbell-curl': { seconds: 2, view: 54, gear: 'barbell', poses: [{ ...standing, arms: [6, 18, 6] }, { ...standing, arms: [14, 138, 6] }] },
  kickback: { seconds: 2, view: 14, gear: 'dumbbells', poses: [{ ...hinged, arms: [-82, 2, 10] }, { ...hinged, arms: [-88, -90, 10] }] },
  pushdown: {
    seconds: 2, view: 12, furniture: 'cable',
    poses: [[6, 112, 4, -12] as Limb, [4, 14, 4, -12] as Limb].map((arms) => ({ lean: 10, arms, legs: [12, -6, 5] })),
  },
  'bench-dip': {
    seconds: 2, view: 10, furniture: 'stool', anchor: 'hands',
    ...sweep((between) => {
      const hips = between(106, 58)
      return reaching({ lean: between(-4, 4), legs: legTo(148, hips - 14) }, -38, 98 - hips)
    }),
  },

  crunch: { ...onMat, seconds: 2, poses: [{ ...supine, arms: [112, 116] }, { ...supine, lean: -76, curl: 36, nod: 14, arms: [96, 100] }] },
  plank: { ...onMat, seconds: 4, restsOn: 'elbow', anchor: undefined, poses: [onElbows, { ...onElbows, lean: 84, curl: -3, nod: -2, legs: [-80, -81, 2, 2, 80] }] },
  'leg-raise': { ...onMat, seconds: 2, poses: [{ ...supine, legs: [97, 97, 1, 1, -55] }, { ...supine, legs: [172, 170, 1, 1, -130] }] },
  'dead-bug': { ...onMat, seconds: 4, poses: bothSides(tabletop, { ...tabletop, rightArm: [256, 260], leftLeg: [100, 100, 3, 3, -65] }) },
  'bicycle-crunch': {
    ...onMat, seconds: 2,
    poses: bothSides({ lean: -78, curl: 30, nod: 10, twist: -34, rightArm: [120, 262, 16, -16], leftArm: [190, 320, 50, -50], leftLeg: [202, 92, 0, 0, -50], rightLeg: [110, 108, 3, 3, -65] }),
  },
  climber: exercises.climber,
  'knee-raise': {
    seconds: 2, view: 44, furniture: 'bar', anchor: 'hands',
    poses: [{ arms: [180, 180, 12], legs: [2, -6, 1, 1, 40] }, { lean: -12, curl: 8, nod: 8, arms: [172, 178, 12], legs: [108, 8, 3, 1, 30] }],
  },

  squat: exercises.squat,
  bridge: {
    ...onMat, seconds: 2, anchor: undefined,
    ...sweep((between) => {
      const rise = between(0, 27)
      return { ...supine, lean: -90 - rise, nod: 8 + rise, legs: legTo(235 - 120 * cos(rise), 6 + 120 * sin(rise)) }
    }),
  },
  'donkey-kick': { ...onMat, seconds: 4, poses: bothSides(allFours, { ...allFours, rightLeg: [-100, -182, 3, 3, 190] }) },
  'side-lunge': {
    seconds: 4, view: 84,
    poses: bothSides(
      { arms: [20, 120, 16, -40], legs: [0, 0, 30] },
      { lean: 28, nod: -20, arms: [40, 130, 16, -40], rightLeg: [66, -28, 26, 2], leftLeg: [10, 10, 51] },
    ),
  },
  'calf-raise': { seconds: 2, view: 26, poses: [{ arms: akimbo }, { arms: akimbo, legs: [-3, -3, 4, 4, 52] }] },
  lunge: { ...exercises.lunge, seconds: 2 },
  'back-squat': {
    seconds: 3, view: 52, gear: 'barbell',
    poses: [{ lean: 4, arms: [-30, 170, 40, 8], legs: [0, 0, 9] }, { lean: 36, nod: -24, arms: [-62, 138, 40, 8], legs: [82, -30, 16, 0] }],
  },

  'jumping-jack': { ...exercises['jumping-jack'], peak: 0.5 },
  'high-knees': { ...exercises['high-knees'], peak: 0.5 },
  'jump-squat': { ...exercises['jump-squat'], seconds: 2, peak: 0.66 },
  burpee: {
    seconds: 4, view: 12, anchor: 'hands', gear: 'mat', peak: 3 / 8,
    poses: [
      { arms: [10, 70], legs: [4, -4, 6] },
      crouched,
      { lean: 100, nod: -20, arms: [0, 0], legs: [4, -72, 4, 4, 70] },
      { lean: 72, nod: -10, arms: [0, 0], legs: [-72, -72, 2, 2, 72] },
      { lean: 100, nod: -20, arms: [0, 0], legs: [4, -72, 4, 4, 70] },
      crouched,
      { lean: 14, arms: [-10, 110], legs: [36, -26, 6] },
      { lift: 40, arms: [140, 165, 10], legs: [0, -4, 4, 4, 50] },
    ],
  },
  swing: { ...exercises.swing, seconds: 2 },
  'jab-cross': { ...exercises['jab-cross'], peak: 0.5 },

  'side-bend': exercises['side-bend'],
  'quad-stretch': { seconds: 8, view: 14, anchor: 'hips', poses: bothSides({}, holdingAnkle, holdingAnkle, holdingAnkle) },
  'forward-fold': { seconds: 6, view: 12, gear: 'mat', poses: [{ arms: [168, 174, 8] }, folded, { ...folded, lean: 120 }] },
  'cat-cow': { ...onMat, seconds: 6, peak: 0.5, poses: [hollow, hollow, arched, arched] },
  cobra: { ...onMat, seconds: 6, ...sweep((between) => reaching({ ...prone, lean: between(84, 58), curl: between(-4, -36) }, 98, -12)) },
  'downward-dog': exercises['downward-dog'],
} satisfies Record<string, Exercise>
