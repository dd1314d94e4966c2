/**
 * What a deployment chooses, each with a default that works with the backend in a box.
 * Set them as `VITE_…` variables when the app is built.
 */
const env: Partial<ImportMetaEnv> = import.meta.env ?? {}

/** Static pictures and sounds; ends in "/". */
const staticUrl: string = env.VITE_STATIC_URL ?? '/files/'

export const settings = {
  /** The backend's API, without a trailing "/". Empty: the server that the app came from. */
  baseURL: (env.VITE_API_URL ?? '') as string,
  /** "true" where that backend takes an `Idempotency-Key`. One at another address may refuse the header. */
  sendsCallKeys: (env.VITE_CALL_KEYS ?? String(!env.VITE_API_URL)) === 'true',
  /** Web pages that open outside the app; ends in "/". */
  h5URL: (env.VITE_H5_URL ?? '/h5/') as string,
  /** The web page of a shared sport record, without a trailing "/". */
  h5movementURL: (env.VITE_H5_SPORT_URL ?? '/h5/sport') as string,
  /** The gateway through which that page reaches the backend. Empty: the page's own server. */
  h5GatewayUrl: (env.VITE_H5_GATEWAY_URL ?? '') as string,
  /** Sockets; ends in "/". */
  socketUrl: (env.VITE_SOCKET_URL ?? '/') as string,
  imgUrl: `${staticUrl}sorvek/`,
  imgUrlAPP: `${staticUrl}sorvek-miniapp/`,
  /** Where a newer version is to be had: the app's download page, and its page in the store. "/": here. */
  downloadUrl: (env.VITE_DOWNLOAD_URL ?? '/') as string,
  storeUrl: (env.VITE_STORE_URL ?? '/') as string,
  /** 1 test, 2 acceptance, 3 production: chooses QR codes and the wallet's mode. */
  env: Number(env.VITE_ENV ?? 3),
  /** The app's own credential at the backend, in HTTP Basic form. */
  clientCredential: (env.VITE_CLIENT_CREDENTIAL ?? 'c29ydmVrOnNvcnZlaw==') as string,
  /** Keys of the carriers' one-click login, one for each of the app's two packages. */
  secretKeyAndroid: (env.VITE_CARRIER_KEY_ANDROID ?? 'sandbox-android') as string,
  secretKeyIos: (env.VITE_CARRIER_KEY_IOS ?? 'sandbox-ios') as string,
  /** What the carriers ask their customers to agree to. */
  unicomTermsUrl: (env.VITE_UNICOM_TERMS_URL ?? '/h5/agreement/unicom/index.html') as string,
  mobileTermsUrl: (env.VITE_MOBILE_TERMS_URL ?? '/h5/agreement/mobile/index.html') as string,
  /** The channel through which the app is given out, told to the backend at a login. */
  channel: (env.VITE_CHANNEL ?? 'sorvek') as string,
  /** The app's key at the messaging service, and its number at the service of live rooms. */
  imAppKey: (env.VITE_IM_APP_KEY ?? 'sorveklocalim') as string,
  AppIdIm: Number(env.VITE_ROOM_APP_ID ?? 1400000000),
  /** The app's registrations at the push services of phone makers. */
  push: {
    idMI: env.VITE_PUSH_MI_ID as string | undefined,
    appKeyMI: env.VITE_PUSH_MI_KEY as string | undefined,
    appIdMeizu: env.VITE_PUSH_MEIZU_ID as string | undefined,
    appKeyMeizu: env.VITE_PUSH_MEIZU_KEY as string | undefined,
    appKeyOPPO: env.VITE_PUSH_OPPO_KEY as string | undefined,
    appSecretOPPO: env.VITE_PUSH_OPPO_SECRET as string | undefined,
  },
  /**
   * The web page that tests pushing: the script of its library with the script's integrity hash
   * ("sha384-…"), and the test stream's address with its `txSecret` and `txTime`. Without all
   * three it can't push.
   */
  webPush: {
    libraryUrl: (env.VITE_WEB_PUSH_LIBRARY_URL ?? '') as string,
    libraryHash: (env.VITE_WEB_PUSH_LIBRARY_HASH ?? '') as string,
    pushUrl: (env.VITE_WEB_PUSH_URL ?? '') as string,
  },
  /** The operating company, as the rules of games name it. */
  companyName: (env.VITE_COMPANY_NAME ?? 'Sorvek运营方') as string,
  /** The number of the customer service. */
  servicePhone: (env.VITE_SERVICE_PHONE ?? '400-800-2026') as string,
  /** Pictures of the map, with {x}, {y} and {z}, as maps in China lie. Empty: the phone draws a ground. */
  mapTilesUrl: (env.VITE_MAP_TILES_URL ?? '') as string,
  /** The map's web services, such as finding the district of a point; without a trailing "/". */
  mapUrl: (env.VITE_MAP_URL ?? '/qen-map') as string,
  /** Their key. */
  mapKey: (env.VITE_MAP_KEY ?? '0123456789abcdef0123456789abcdef') as string,
  /** The web service of weather and air quality, without a trailing "/", and its key. */
  weatherUrl: (env.VITE_WEATHER_URL ?? '/qen-weather') as string,
  weatherKey: (env.VITE_WEATHER_KEY ?? 'fedcba9876543210fedcba9876543210') as string,
  /** The one name under which the body assessment looks for a device. */
  equipment_name: (env.VITE_EQUIPMENT_NAME ?? 'HUAWEI P80 PRO') as string,
  /** The scale cloud's addresses and `appId`, as a JSON object. Without them no call is sent. */
  scaleCloud: (env.VITE_SCALE_CLOUD ?? '{}') as string,
  /** The early sport pages: where their maps begin, their track, and the tune of their countdown. */
  testPlace: {
    latitude: Number(env.VITE_TEST_LATITUDE ?? 31.2304),
    longitude: Number(env.VITE_TEST_LONGITUDE ?? 121.4737),
  },
  testTrack: {
    sid: (env.VITE_TEST_SID ?? '1000001') as string,
    tid: (env.VITE_TEST_TID ?? '100000001') as string,
    trid: (env.VITE_TEST_TRID ?? '100') as string,
  },
  sampleTuneUrl: (env.VITE_SAMPLE_TUNE_URL ?? `${staticUrl}sorvek/sport/sample.mp3`) as string,
  /** From where coaches are searched by name while the phone's own place isn't known. */
  searchFallback: {
    latitude: Number(env.VITE_SEARCH_LATITUDE ?? 37.855194),
    longitude: Number(env.VITE_SEARCH_LONGITUDE ?? 112.517246),
    cityCode: (env.VITE_SEARCH_CITY_CODE ?? '140109') as string,
  },
}

/** The address of a static picture, such as `pic('3.8.0/location.png')`. */
export const pic = (path: string) => settings.imgUrl + path
/** The same for the second static base address, which also holds the sounds. */
export const appPic = (path: string) => settings.imgUrlAPP + path
