import { privacyPolicyId, userAgreementId } from '@/common/documents'
import type { AuthPageLayout } from '@/host/carrierLogin'
import { screenSize } from '@/host/system'
import { settings } from '@/settings'
import { colors } from '@/styles/tokens'

/** Behind the login and behind the carrier's page above it: one file, fetched once. */
export const loginGround = '/static/login_box.png'

const termsUrl = (type: string) => `${settings.h5URL}agreement/index/index.html?type=${type}`

/** What stands on the carrier's page and where. */
function buildFullscreenAndImageBg(): AuthPageLayout {
  const { width, height } = screenSize()
  const row = Math.trunc((height - 80) / 20)
  const column = Math.trunc((width - 40) / 20)

  return {
    uiConfig: {
      setNavHidden: 'true',
      setLogoHidden: 'false',
      setSloganHidden: 'true',
      // The app's own button beside the number takes its place.
      setSwitchHidden: 'true',
      setPrivacyAlertIsNeedShow: true,
      setNavUi: { returnImgHidden: 'true' },
      setBackgroundUi: {
        backgroundColor: colors.night,
        imageUrl: loginGround,
      },
      setNumberUi: { top: String(row * 15), textColor: colors.ink, textSize: '30' },
      setSloganUi: { top: '-100', textColor: colors.edge, textSize: '0' },
      setLoginBtnUi: {
        text: '一键登录',
        top: String(row * 16.5),
        imgPath: 'static/login_btn.png',
        width: '313',
        height: '44',
      },
      setAppPrivacyOne: { title: 'Sorvek《用户协议》', url: termsUrl(userAgreementId) },
      setAppPrivacyTwo: { title: '《隐私政策》', url: termsUrl(privacyPolicyId) },
      setPrivacyUi: {
        baseColor: colors.hint,
        operatorColor: colors.ink,
        oneColor: colors.ink,
        twoColor: colors.ink,
        protocolColor: colors.ink,
        vendorPrivacyPrefix: '《',
        vendorPrivacySuffix: '》',
        expandAuthPageCheckedScope: true,
        conectTexts: ['和 ', '、'],
        marginLR: '24',
      },
      setPrivacyAlertTitleUi: {
        backgroundColor: colors.white,
        alignment: 1,
        text: '服务协议及隐私保护',
        textSize: 18,
        textColor: colors.black,
        top: 31,
      },
      setCheckBoxUi: { unCheckedImgPath: 'static/check.png', checkedImgPath: 'static/check1.png' },
      setWebNavUi: { bgColor: colors.white },
      setPrivacyAlertUi: {
        needAutoLogin: true,
        left: '0',
        top: 310,
        radius: ['15', '15', '15', '15'],
        width: 280,
        height: 212,
        alpha: 1,
        backgroundColor: colors.white,
      },
      setPrivacyAlertContentUi: {
        textSize: 13,
        alignment: 1,
        width: 242,
        left: 19,
        top: 69,
        baseColor: colors.hint,
        protocolColor: colors.ink,
        privacyAlertOperatorColor: colors.ink,
        privacyAlertOneColor: colors.ink,
        privacyAlertTwoColor: colors.ink,
      },
      setPrivacyAlertConfirmUi: {
        top: 157,
        width: 116,
        height: 36,
        text: '同意',
        imgPath: 'static/login_btn1.png',
        textColor: colors.white,
        hightedTextColor: colors.white,
        textSize: 14,
        left: 149,
      },
      setPrivacyAlertCloseUi: { needShow: false },
    },
    widgets: [
      {
        widgetId: 'other',
        type: 'Button',
        backgroundImage: 'static/other.png',
        mode: '1',
        backgroundColor: `${colors.black}03`,
        left: String(column * 17.5),
        top: String(row * 15.3),
        width: '35',
        height: '18',
      },
    ],
    privacyAlertWidgets: [
      {
        widgetId: 'privacyAlerNone',
        type: 'Button',
        textContent: '不同意',
        textSize: 14,
        textColor: colors.ink,
        hightedTextColor: colors.ink,
        backgroundImage: 'static/login_btn2.png',
        left: '15',
        top: '157',
        width: '116',
        height: '36',
      },
    ],
  }
}

/** Measured once: every login page raises the same page. */
export const carrierPage = buildFullscreenAndImageBg()
