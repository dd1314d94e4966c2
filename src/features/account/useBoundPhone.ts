import { computed, ref } from 'vue'
import { changeCheck } from '@/api/account'
import { storedUser } from '@/common/profile'
import { $p } from '@/common/public'
import { toast } from '@/host/overlays'
import { useSmsCode } from '@/composables/useSmsCode'

/** The number that the account is bound to, and the SMS code that proves who holds it. */
export function useBoundPhone() {
  const phone = storedUser().phone ?? ''
  const maskedPhone = $p.encryptionPhone(phone)
  const code = ref('')
  const { sentId, ...sms } = useSmsCode()

  /** Tells the user when the code is too short to be one. */
  function isComplete() {
    if (code.value.length === 6) return true
    toast('请输入验证码或验证码不正确')
    return false
  }

  /** Has the code checked. Answers what the next step needs, or nothing when it was wrong. */
  async function prove() {
    const typed = { code: code.value, uuid: await sentId() }
    const { checkFlag, failMessage, accessToken } = await changeCheck({ ...typed, phone })
    if (checkFlag) return { ...typed, accessToken }
    toast(failMessage ?? '')
    return undefined
  }

  return {
    phone,
    maskedPhone,
    /** Where the code went, on pages that send it by themselves. */
    sent: computed(() => sms.unsent.value || `已发送 6 位验证码至 +86 ${maskedPhone}`),
    code,
    sentId,
    isComplete,
    prove,
    ...sms,
    send: () => sms.send(phone),
    resend: () => sms.resend(phone),
  }
}
