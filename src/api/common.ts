import { get, post, postOnce } from './endpoint'
import type { PageResult, Position, UsageEvent } from './model'

/** Lets the app store one file. Secret, and never kept after the upload. */
export interface UploadCredential {
  accessKey: string
  /** Signs the upload and never leaves the phone. */
  secretKey: string
  securityToken: string
  endpoint: string
  /** Where the file is posted, and how its public address begins. */
  accessDomain: string
  bucketname: string
  /** The folder that the backend chose for the asked label. */
  objectname: string
  /** Without extension. */
  filename: string
}

export interface RecordedPiece {
  orderNumber: string
  /** The last piece of its lesson. */
  isEnd: boolean
}

export interface EmergencyContact {
  id: string
  name: string
  /** A mainland number of 11 digits. */
  mobile: string
}

export interface Province {
  code: string
  name: string
  provinceName: string
}

export interface ProvinceCity {
  name: string
  cityName: string
}

/** A complaint or report of the user on its way through the platform. */
export interface ReportProgressItem {
  id: string
  /** The chosen causes as one text. */
  cause: string
  /** 0 sent, 1 in process, 2 settled; anything else: not taken up. */
  processStatus: number
  content?: string
  createTime: string
}

export interface ReportProgressDetail {
  title: string
  /** The steps in order. */
  detailDtoList: { stateName: string; messageContent: string; showTime: string }[]
}

export interface VersionUpdateInfo {
  /** 1: the user can't put the update off. */
  updating: number
  /** The newest version. */
  name: string
  /** 1: announce it. */
  popUp: number
  /** What is new. */
  feature: string
}

/** Where an alarm was raised. */
export interface AlarmRecord extends Position {
  address: string
}

interface LessonTotal {
  /** In minutes. */
  duration: number
  count: number
}

/** All lessons that the user has taken. */
export interface CourseTotals {
  totalCount: number
  /** In minutes. */
  totalDuration: number
  accumulatedDay: number
  consecutiveDay: number
  detail: {
    doorlesson: LessonTotal
    coachArea: LessonTotal
    /** Online lessons; the backend spells it so. */
    onlie: LessonTotal
  }
}

/**
 * The credential for one upload, from a folder label such as "修改头像" and a type (1: a recording).
 * Each call names a new file, so a second use of a reply would overwrite the first upload.
 */
export const getcredential = get<{ objectname: string; type: number | null }, UploadCredential>(
  '/qen-resource/oss/security/credential',
  { writes: true },
)

/** Tells the backend that the user signs out. */
export const logOut = get<object, void>('/qen-auth/oauth/logout')

/** Whom the one-key alarm tells. */
export const emergencyContactList = get<object, EmergencyContact[] | null>(
  '/qen-security/api/emergencyContact/list',
)

/** Adds an emergency contact. */
export const emergencyContactSave = postOnce<Omit<EmergencyContact, 'id'>, void>(
  '/qen-security/api/emergencyContact/save',
)

/** Changes an emergency contact. */
export const emergencyContactUpdate = post<EmergencyContact, void>(
  '/qen-security/api/emergencyContact/update',
)

/** Deletes an emergency contact. */
export const emergencyContactRemove = postOnce<{ id: string }, void>(
  '/qen-security/api/emergencyContact/remove',
)

/** The web page of the customer service. */
export const service = get<object, { url: string }>('/qen-message/tccc')

/** The numbers of the door lessons that must be recorded now. */
export const soundStatus = get<object, string[]>(
  '/qen-coach/api/doorLessons/Order/needRecordingOrderNumber',
)

/** Hands in a recorded piece of a door lesson. */
export const putPathAttach = post<
  {
    /** A list with one `RecordedPiece`, as JSON text inside the JSON body. */
    data: string
    /** The public address of the recording. */
    path: string
    appRole: 1
  },
  void
>('/qen-resource/recording/oss/endpoint/put-path-attach')

/** The cities of a province. */
export const secondaryCity = get<{ code: string }, ProvinceCity[]>(
  '/qen-system/api/region/secondary-city',
)

/** The provinces. */
export const regionLevel = get<object, Province[]>('/qen-system/api/region/first-city')

/** The user's complaints and reports: 1 in process, 2 finished. */
export const processProgressList = get<{ progress: number }, PageResult<ReportProgressItem>>(
  '/qen-message/api/inform/processProgress',
)

/** How one complaint or report was dealt with. */
export const processProgressDetail = get<{ id: string }, ReportProgressDetail>(
  '/qen-message/api/inform/processProgressDetail',
)

/** Whether a newer version of the app is out. */
export const basicResourceVersions = get<
  { appVersion: string; deviceName: string; os: string },
  VersionUpdateInfo | null
>('/qen-basic-resource/api/basicResourceVersions/updating')

/** Records an alarm with the place where it was raised. */
export const saveNewAlarmRecord = post<AlarmRecord, void>(
  '/qen-security/api/securityAlarmRecord/saveNewAlarmRecord',
)

/** The sum of the lessons that the user has taken. */
export const userCourseTotal = get<object, CourseTotals>('/qen-order/api/order/userCourseTotal')

/** The server's clock, "2026-01-31 08:30:00". */
export const systemTime = get<object, string>('/qen-basic-resource/v2/app/system/time')

/** Reports what the user does in one area of the app. Nobody waits for the answer. */
const usageOf = (area: string) => post<UsageEvent, void>(`/qen-report/data-collect/${area}`)

/** While choosing a lesson to book. */
export const lessonOrderClick = usageOf('lesson_order/click')

/** On the home tab. */
export const indexPageClick = usageOf('index_page/click')

/** Around a workout, with the sport in `motionType`. */
export const motionClick = usageOf('motion/event')

/** In the diet diary. */
export const dietClick = usageOf('diet/event')

/** In partner matching. */
export const matchClick = usageOf('pair_link/event')

/** On the mine tab. */
export const mineClick = usageOf('mine/event')

/** In the energy store. */
export const energyClick = usageOf('energy_mall/event')

/** On the scratch card. */
export const guagualeClick = usageOf('guaguale/event')

/** In the lottery and its awards. */
export const activityClick = usageOf('activity_award/event')

/** In the energy centre. */
export const taskClick = usageOf('energy_center/event')

/** While choosing and booking a coach, with the coach in `sourceId`. */
export const coachClick = usageOf('booked_coach/event')

/** On a coach's homepage. */
export const coachHomeClick = usageOf('coach_home/event')

/** In the community. */
export const diaryClick = usageOf('diary/event')
