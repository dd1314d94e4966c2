/** The operations of the cloud service that belongs to the body-fat scale. */
import {
  doubledJson,
  toLocalMeasureInfo,
  toLocalProtectionCoce,
  toLocalUserInfo,
  toServerMeasureInfo,
  toServerUserInfo,
  type ScaleUserInfo,
  type SentMeasurement,
} from './cloudRecords'
import {
  login,
  postRequest,
  request,
  requestWithoutToken,
  ScaleCloudConfig,
  type CloudOptions,
} from './cloudSession'
import { measureIndicesDict, measureIndicesDictR } from './measureIndices'
import type { ScaleOfflineRecord } from './readings'

/** The caller's options win over what an operation sets. */
type Options = CloudOptions | undefined

const sending =
  (method: CloudOptions['method']) => (key: string, data: unknown, options: Options) =>
    request({ url: ScaleCloudConfig[key], method, data, ...options })

const get = sending('GET')
const post = sending('POST')
const remove = sending('DELETE')
/** The common address takes an envelope whose `funCode` names the operation. */
const common = (data: unknown, options: Options) => post('baseUrl', data, options)
const json = (value: unknown) => JSON.stringify(value)

const _reportTypes = { week: 0, month: 1, year: 2 }
const _reportUrls = { weight: 'weightReportUrl', fat: 'fatReportUrl' }

interface ReportQuery {
  indicesType: keyof typeof _reportUrls
  granularity: keyof typeof _reportTypes
}

const measurements = {
  getReportData: ({ indicesType, granularity }: ReportQuery, options?: Options) =>
    get(_reportUrls[indicesType], { reporttype: _reportTypes[granularity] }, options),
  getHistoryReport: (body: unknown, options?: Options) => common(body, options),
  getMeasureList: (options?: Options) => get('measurelist', undefined, options),
  addMeasure: (measurement: SentMeasurement, options?: Options) =>
    post('addMeasureUrl', doubledJson(toServerMeasureInfo(measurement)), options),
  addMeasureList: (list: SentMeasurement[], options?: Options) =>
    post('addMeasureListUrl', doubledJson(list.map(toServerMeasureInfo)), options),
  deleteMeasure: (data: unknown, options?: Options) => remove('deleteMeasureUrl', data, options),
}

const scales = {
  addRelateDevice(deviceId: string, options?: Options) {
    if (deviceId) post('addrelatedevice', json(deviceId), options)
  },
  addOfflineData: (records: ScaleOfflineRecord[], options?: Options) =>
    post('addOfflineData', doubledJson(records), options),
  getUseOfflineData: (options?: Options) => get('getUseOfflineData', undefined, options),
  deleteOfflineData: (data: unknown, options?: Options) =>
    remove('deleteOfflineData', data, options),
  clearOfflineData: (options?: Options) => post('clearOfflineData', undefined, options),
  addLog: (tag: string, text: string, options?: Options) =>
    post('addLog', { Text: `[${tag}] ${text}`, CreateTime: Date.now() }, options),
}

const profile = {
  getUserInfo: (options?: Options) => get('getUserInfoUrl', undefined, options),
  updateUserInfo: (info: ScaleUserInfo, options?: Options) =>
    post('updateUserInfoUrl', toServerUserInfo(info), options),
  updateUserInfo2: (body: unknown, options?: Options) => common(body, options),
  modifyUserInfo: (body: unknown, options?: Options) => common(body, options),
  modifyUserDetail: (reqBody: object, options?: Options) =>
    common(json({ funCode: 'modifyUserDetail', reqBody }), options),
  modifyUserOrgan: (reqBody: object, options?: Options) =>
    common(json({ funCode: 'modifyUserOrgan', reqBody }), options),
  getPhoneNumber(body: object, options?: Options) {
    const reqBody = { ...body, appID: ScaleCloudConfig.appId }
    common(json({ funCode: 'getUserPhone', reqBody }), options)
  },
  getProtectionCoce: (options?: Options) => get('getProtectionCodeUrl', undefined, options),
  setProtectionCode: (code: string, options?: Options) =>
    post('setProtectionCodeUrl', json(code), options),
}

const follows = {
  getFollowings: (options?: Options) => get('followingsUrl', undefined, options),
  getFollowedUserMeasurelist: (relateuserid: string, options?: Options) =>
    get('followedUserMeasurelist', { relateuserid }, options),
  follow: (userid: string, options?: Options) =>
    post('addFollowUrl', { userid, safecode: '' }, options),
  cancelFollow: (data: unknown, options?: Options) => remove('cancelFollowUrl', data, options),
  removeRelUserUrl: (data: unknown, options?: Options) => remove('removeRelUserUrl', data, options),
  getRelateFansCount: (options?: Options) => get('getrelatecount', undefined, options),
  getFansList: (options?: Options) => common({ funCode: 'getFansList' }, options),
  getFansListv2: (reqBody: object, page: unknown, options?: Options) =>
    common({ funCode: 'getFansListv2', reqBody, page }, options),
}

const steps = {
  addStep: (step: number) => common({ funCode: 'addStep', reqBody: { step } }, undefined),
  searchStepRank: (options?: Options) =>
    common({ funCode: 'searchStepRank', reqBody: { top: 20 } }, options),
  getUserStepCount(data: { encryptedData: string; iv: string }, code: string, options?: Options) {
    const { encryptedData: encryptedDataStr, iv } = data
    const reqBody = { encryptedDataStr, iv, appID: ScaleCloudConfig.appId, code }
    common({ funCode: 'getUserStepCount', reqBody }, options)
  },
}

const punchCards = {
  addPunchCard: (reqBody: object, options?: Options) =>
    common(json({ funCode: 'addPunchCard', reqBody }), options),
  searchPunchCard: (reqBody: object, page: unknown, options?: Options) =>
    common({ funCode: 'searchPunchCard', reqBody, page }, options),
  searchWeekPunchCard: (options?: Options) =>
    common(json({ funCode: 'searchWeekPunchCard' }), options),
  delPunchCard: (id?: string, options?: Options) =>
    common(json({ funCode: 'delPunchCard', reqBody: id ? { id } : undefined }), options),
  searchStoreMap: (options?: Options) => common(json({ funCode: 'searchStoreMap' }), options),
  searchFootPlan: (options?: Options) => common(json({ funCode: 'searchFootPlan' }), options),
}

/** Results arrive only through the options' `success` and `fail`. */
export const ScaleCloudClient = {
  ...measurements,
  ...scales,
  ...profile,
  ...follows,
  ...steps,
  ...punchCards,
  login,
  request,
  postRequest,
  requestWithoutToken,
  measureIndicesDict,
  measureIndicesDictR,
  toLocalMeasureInfo,
  toServerMeasureInfo,
  toLocalUserInfo,
  toServerUserInfo,
  toLocalProtectionCoce,
}
