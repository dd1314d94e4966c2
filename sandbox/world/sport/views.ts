/** A finished workout as the backend writes it out. */
import type { PostWorkout } from '../../../src/api/community'
import type { KilometreRow, SportRecordDetail, SportRecordItem } from '../../../src/api/sport'
import { ride, sportOf } from '../../../src/api/sports'
import { kmText, minutesText, paceText } from '../../formats'
import { personWith } from '../community/people'
import { timeText } from '../state'
import { kmPerHour, marksEvery, marksOf, rounded, type Mark } from './figures'
import type { Workout } from './workouts'

export const itemOf = ({
  id,
  projectType,
  startedAt,
  seconds,
  km,
  kcal,
}: Workout): SportRecordItem => ({
  id,
  projectType,
  projectTypeParent: sportOf(projectType).projectTypeParent,
  createTime: timeText(startedAt),
  sportDuration: rounded(seconds / 60, 2),
  sportDistance: kmText(km),
  sportConsume: kcal,
})

const headline = ({ projectType, km, speed, steps, seconds, kcal }: Workout) => ({
  projectType,
  sportDistance: kmText(km),
  sportSpeed: speed,
  sportStep: steps,
  spendTime: minutesText(seconds),
  kcal,
})

export const postViewOf = (workout: Workout): PostWorkout => ({
  recordId: workout.id,
  ...headline(workout),
})

/** The seconds from each mark to the next. */
const lapsOf = (marks: Mark[]) =>
  marks.map(({ second }, index) => second - (marks[index - 1]?.second ?? 0))

function kilometresOf({ km, speed }: Workout, marks: Mark[]) {
  // The last metres may only be there because the distance is rounded.
  const toEnd = marks.map((mark, index) =>
    index === marks.length - 1 ? { ...mark, metres: Math.max(mark.metres, km * 1000) } : mark,
  )
  const laps = lapsOf(marksEvery(1000, toEnd)).map(Math.round)
  const [fastest, slowest] = [Math.min(...laps), Math.max(...laps)]
  const timeList = laps.map((lap, index): KilometreRow => {
    const lost = index ? lap - laps[index - 1] : 0
    const [isFastest, isSlowest] = [fastest, slowest].map((it) => laps.indexOf(it) === index)
    return {
      currentDistance: index + 1,
      time: paceText(lap),
      timeType: isFastest ? 1 : isSlowest ? -1 : 0,
      diff: lost ? `${lost > 0 ? '+' : '-'}${paceText(Math.abs(lost))}` : '',
      timePercent: rounded(lap / slowest, 2),
      type: Math.sign(-lost) || 0,
    }
  })
  return {
    timeList,
    fastestTime: laps.length ? paceText(fastest) : speed,
    slowestTime: laps.length ? paceText(slowest) : speed,
    notEnoughDistanceDesc: laps.length
      ? ''
      : `本次运动 ${kmText(km)} 公里，满 1 公里后显示每公里配速`,
  }
}

/** Metres between two points of a chart, of which there are sixty at most. */
const chartStep = (km: number) =>
  [20, 50, 100, 200, 500, 1000, 2000].find((metres) => km * 1000 <= metres * 60) ?? 5000

export function detailOf(workout: Workout): SportRecordDetail {
  const { userId, projectType, km, steps, seconds, track } = workout
  const { name, avatar } = personWith(userId)
  const marks = marksOf(workout)
  const profile = sportOf(projectType).isOutdoors ? marksEvery(chartStep(km), marks) : []
  const climbs = profile.map(({ altitude }, index) =>
    Math.max(altitude - (profile[index - 1] ?? marks[0]).altitude, 0),
  )
  const rideHourKmList = lapsOf(projectType === ride.projectType ? profile : []).map(
    (lap, index) => ({
      distance: profile[index].metres / 1000,
      hour: rounded(kmPerHour(chartStep(km), lap), 1),
    }),
  )
  return {
    name,
    avatar,
    ...headline(workout),
    ...kilometresOf(workout, marks),
    startTime: timeText(workout.startedAt),
    finishTime: timeText(workout.finishedAt),
    avgStrideFrequency: Math.round((steps / seconds) * 60),
    avgStride: steps ? ((km * 1000) / steps).toFixed(2) : 0,
    climbingHeight: Math.round(climbs.reduce((sum, climb) => sum + climb, 0)),
    rideFastSpeed: Math.max(0, ...rideHourKmList.map(({ hour }) => hour)).toFixed(1),
    heightList: profile.map(({ metres, altitude }) => ({
      distance: metres / 1000,
      height: rounded(altitude, 1),
    })),
    rideHourKmList,
    trackList: track.map(({ latitude, longitude, pauseFlag }) => ({
      latitude: latitude.toFixed(6),
      longitude: longitude.toFixed(6),
      pauseFlag,
    })),
  }
}
