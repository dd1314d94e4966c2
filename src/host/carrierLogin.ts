import { ref, shallowRef, type Component } from 'vue'
import { addControls, device } from './device'
import { isOnline } from './line'
import { failAs, ignoreFailure } from './failure'
import { wait } from './wait'

/**
 * One-click login: the carrier vouches for the number of the phone's SIM card, once the user has
 * agreed on a page of its own above the app. The app says what stands on that page and where.
 */
type Values<Key extends string> = Record<Key, string | number>
/** What users agree to before the login: the title opens the page. */
interface Terms {
  title: string
  url: string
}

/** Lengths are the phone's own pixels, as numbers or as text. */
export interface AuthPageLayout {
  uiConfig: {
    setNavHidden: string
    setLogoHidden: string
    setSloganHidden: string
    setSwitchHidden: string
    setPrivacyAlertIsNeedShow: boolean
    setNavUi: { returnImgHidden: string }
    setBackgroundUi: { backgroundColor: string; imageUrl: string }
    setNumberUi: Values<'top' | 'textColor' | 'textSize'>
    setSloganUi: Values<'top' | 'textColor' | 'textSize'>
    setLoginBtnUi: Values<'text' | 'top' | 'imgPath' | 'width' | 'height'>
    setAppPrivacyOne: Terms
    setAppPrivacyTwo: Terms
    setPrivacyUi: Values<
      | 'baseColor'
      | 'operatorColor'
      | 'oneColor'
      | 'twoColor'
      | 'protocolColor'
      | 'vendorPrivacyPrefix'
      | 'vendorPrivacySuffix'
      | 'marginLR'
    > & { expandAuthPageCheckedScope: boolean; conectTexts: string[] }
    setPrivacyAlertTitleUi: Values<
      'backgroundColor' | 'alignment' | 'text' | 'textSize' | 'textColor' | 'top'
    >
    setCheckBoxUi: Values<'unCheckedImgPath' | 'checkedImgPath'>
    setWebNavUi: { bgColor: string }
    setPrivacyAlertUi: Values<'left' | 'top' | 'width' | 'height' | 'alpha' | 'backgroundColor'> & {
      needAutoLogin: boolean
      radius: string[]
    }
    setPrivacyAlertContentUi: Values<
      | 'textSize'
      | 'alignment'
      | 'width'
      | 'left'
      | 'top'
      | 'baseColor'
      | 'protocolColor'
      | 'privacyAlertOperatorColor'
      | 'privacyAlertOneColor'
      | 'privacyAlertTwoColor'
    >
    setPrivacyAlertConfirmUi: Values<
      | 'top'
      | 'width'
      | 'height'
      | 'text'
      | 'imgPath'
      | 'textColor'
      | 'hightedTextColor'
      | 'textSize'
      | 'left'
    >
    setPrivacyAlertCloseUi: { needShow: boolean }
  }
  widgets: Widget[]
  privacyAlertWidgets: Widget[]
}

/** A button of the app's own. */
export interface Widget {
  widgetId: string
  type: 'Button'
  backgroundImage: string
  left: string | number
  top: string | number
  width: string
  height: string
  mode?: string
  backgroundColor?: string
  textContent?: string
  textSize?: number
  textColor?: string
  hightedTextColor?: string
}

export interface CarrierResult {
  /** "600001" the page is up, "600000" here is the token, anything else: it won't come. */
  resultCode: string
  token: string
  msg: string
}

const messages = {
  '600000': '获取号码成功',
  '600001': '授权页已打开',
  '600010': '当前网络无法使用一键登录',
  '600020': '一键登录超时',
}
type Code = keyof typeof messages
const timedOut: Code = '600020'

declare module './device' {
  interface Device {
    /** The number of the SIM card. */
    phoneNumber: string
    /** What a one-click login comes to: "600000" works, "600010" and "600020" fail. */
    carrier: Code
  }
}

/** No browser can ask a carrier. Only the backend in a box takes the stand-in's word for a number. */
addControls({ phoneNumber: import.meta.env.VITE_API_URL ? '' : '13800138000', carrier: '600000' })

const resultOf = (resultCode: Code, token = ''): CarrierResult => ({
  resultCode,
  token,
  msg: messages[resultCode],
})

let secretKey = ''

/** Takes the key that the carriers issued for the app's package. */
export function setAuthSDKInfo(key: string) {
  secretKey = key
}

const outcome = (): Code =>
  secretKey && device.phoneNumber && isOnline.value ? device.carrier : '600010'

/** Whether a one-click login (2) can work here. */
export const checkEnvAvailable = (_kind: 2, answer: (result: CarrierResult) => void) =>
  answer(resultOf(outcome()))

export interface AuthPage {
  id: number
  component: Component
  layout: AuthPageLayout
  /** The user tapped something of the page's own. */
  tell: (resultCode: string) => void
  tapWidget: (widgetId: string) => void
  /** The user agreed and wants to log in. */
  logIn: () => Promise<unknown>
}

/** The page while it is up. */
export const authPage = shallowRef<AuthPage>()
/** The page asks whether the user agrees to the terms. */
export const asksConsent = ref(false)

/** Counts what was asked for: an older request has nothing more to say. */
let requests = 0

/** Whether the picture arrives in time: without its ground the page can't be read. */
function loads(picture: string, timeout: number) {
  const image = new Image()
  image.src = picture
  const loaded = image
    .decode()
    .then(() => true, failAs('noAnswer'))
    .catch(ignoreFailure)
  return Promise.race([loaded, wait(timeout).then(() => false)])
}

/**
 * Raises the page and asks for the login's token. The result comes twice: the page is up, then the
 * token; or once, when it can't be raised within `timeout` ms.
 */
export async function getLoginToken(
  timeout: number,
  layout: AuthPageLayout,
  /** The page waits until what it answers has settled, before it takes another tap. */
  onResult: (result: CarrierResult) => unknown,
  onEvent: (event: { resultCode: string }) => void,
  onWidget: (tap: { widgetId: string }) => void,
) {
  const request = ++requests
  const isCurrent = () => request === requests
  const answer = (code: Code) => {
    const token = code === '600000' ? `sim-${device.phoneNumber}` : ''
    return isCurrent() && onResult(resultOf(code, token))
  }

  const expected = outcome()
  if (expected !== '600000') {
    await wait(expected === timedOut ? timeout : 200)
    return void answer(expected)
  }
  const [drawn, hasGround] = await Promise.all([
    import('./CarrierPage.vue').catch(ignoreFailure),
    loads(layout.uiConfig.setBackgroundUi.imageUrl, timeout),
    wait(200),
  ])
  if (!drawn || !hasGround) return void answer(timedOut)
  if (!isCurrent()) return
  asksConsent.value = false
  authPage.value = {
    id: request,
    component: drawn.default,
    layout,
    tell: (resultCode) => onEvent({ resultCode }),
    tapWidget: (widgetId) => onWidget({ widgetId }),
    logIn: () => wait(400).then(() => answer(outcome())),
  }
  answer('600001')
}

/** Closes the page, also one that is still on its way. Harmless when there is none. */
export function quitLoginPage() {
  requests++
  authPage.value = undefined
}

/** Closes the question whether the user agrees. */
export function closePrivactAlertView() {
  asksConsent.value = false
}
