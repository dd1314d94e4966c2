import { privacyPolicyId, userAgreementId } from '@/common/documents'
import type { AuthPageLayout } from '@/host/carrierLogin'
import { screenSize } from '@/host/system'
import { pic, settings } from '@/settings'

const termsUrl = (type: string) => `${settings.h5Url}agreement/index/index.html?type=${type}`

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
        backgroundColor: '#01001C',
        imageUrl: pic('3.8.20/login_box.png'),
      },
      setNumberUi: { top: String(row * 15), textColor: '#222222', textSize: '30' },
      setSloganUi: { top: '-100', textColor: '#E1E1E1', textSize: '0' },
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
        baseColor: '#999999',
        operatorColor: '#333333',
        oneColor: '#333333',
        twoColor: '#333333',
        protocolColor: '#333333',
        vendorPrivacyPrefix: '《',
        vendorPrivacySuffix: '》',
        expandAuthPageCheckedScope: true,
        conectTexts: ['和 ', '、'],
        marginLR: '24',
      },
      setPrivacyAlertTitleUi: {
        backgroundColor: '#FFFFFF',
        alignment: 1,
        text: '服务协议及隐私保护',
        textSize: 18,
        textColor: '#000000',
        top: 31,
      },
      setCheckBoxUi: { unCheckedImgPath: 'static/check.png', checkedImgPath: 'static/check1.png' },
      setWebNavUi: { bgColor: '#ffffff' },
      setPrivacyAlertUi: {
        needAutoLogin: true,
        left: '0',
        top: 310,
        radius: ['15', '15', '15', '15'],
        width: 280,
        height: 212,
        alpha: 1,
        backgroundColor: '#ffffff',
      },
      setPrivacyAlertContentUi: {
        textSize: 13,
        alignment: 1,
        width: 242,
        left: 19,
        top: 69,
        baseColor: '#999999',
        protocolColor: '#333333',
        privacyAlertOperatorColor: '#333333',
        privacyAlertOneColor: '#333333',
        privacyAlertTwoColor: '#333333',
      },
      setPrivacyAlertConfirmUi: {
        top: 157,
        width: 116,
        height: 36,
        text: '同意',
        imgPath: 'static/login_btn1.png',
        textColor: '#ffffff',
        hightedTextColor: '#ffffff',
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
        backgroundColor: '#00000003',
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
        textColor: '#333333',
        hightedTextColor: '#333333',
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
