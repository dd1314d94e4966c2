/**
 * What must be true of the user before an action. A gate answers whether the action may go on; if
 * not, a card above the page says why and offers the way to change that:
 *
 *     if (!realNameGate('order')) return
 *
 * The card belongs to the page in sight, so nothing stands in the page's template.
 */
import { watch } from 'vue'
import ModalCard from '@/common/cards/ModalCard.vue'
import { storedUser } from '@/common/profile'
import { showOnPage } from '@/host/pageOverlay'
import { leadOn, push, switchTab, topPage, usePage } from '@/host/pages'

interface Refusal {
  title?: string
  text: string
  confirmText: string
  cancelText?: string
  /** Where the confirm button leads. */
  leadsTo?: () => void
}

/** One card a page: a gate that is asked again takes the place of its card. */
const openCards = new WeakMap<object, () => void>()

function refuse({ leadsTo, ...texts }: Refusal) {
  const page = topPage() ?? {}
  openCards.get(page)?.()
  const onCancel = () => card.close()
  const onConfirm = () => {
    card.close()
    leadsTo?.()
  }
  const card = showOnPage({
    card: ModalCard,
    props: { ...texts, onCancel, onConfirm },
    onBack: texts.cancelText ? onCancel : onConfirm,
  })
  openCards.set(page, card.close)
  return false
}

const realNameTexts = {
  /** Booking and showing oneself. */
  service: '为确保服务的真实有效，需要认证您的实名信息',
  /** Orders that coaches take, withdrawals, sport posts. */
  order: '为确保服务的真实有效，需要认证您的实名信息，点击同意开始实名认证',
  /** Buying. */
  trade: '为确保交易的真实有效，需要认证您的实名信息，点击同意开始实名认证',
  live: '为了确保您的身份真实性和账号安全，需要认证您的实名信息，点击同意开始实名认证',
}

/** The user's identity must be proved. */
export const realNameGate = (reason: keyof typeof realNameTexts = 'service') =>
  Boolean(storedUser().isRealName) ||
  refuse({
    title: '实名认证',
    text: realNameTexts[reason],
    cancelText: '取消',
    confirmText: '同意',
    leadsTo: () => void push('subPackages/mine/authen'),
  })

/** Somebody must be there to be told when a lesson at home goes wrong. */
export const contactGate = () =>
  Boolean(storedUser().isUrgencyList) ||
  refuse({
    title: '紧急联系人',
    text: '为了确保您的安全,\n请先填写紧急联系人',
    cancelText: '取消',
    confirmText: '去填写',
    leadsTo: () => void push('subPackages/mine/setup/contacts/contacts'),
  })

/**
 * Minors mode must be off. A page that is closed to minors as a whole `leaves`: the only way on is
 * the home tab.
 */
export const minorsGate = ({
  text = '青少年模式下，该内容不可访问',
  leaves = false,
}: { text?: string; leaves?: boolean } = {}) =>
  !storedUser().isAdolescentModel ||
  refuse({
    text,
    confirmText: '我知道了',
    leadsTo: () => void (leaves && leadOn(() => switchTab('pages/index/index'))),
  })

/**
 * In the setup of a page that is closed to minors as a whole. The gate follows the profile: right
 * after a login, only a fresh one tells of the mode.
 */
export function useMinorsGate(text?: string) {
  const { isInSight } = usePage()
  const isMinor = () => storedUser().isAdolescentModel
  watch([isInSight, isMinor], () => isInSight() && minorsGate({ text, leaves: true }), {
    immediate: true,
  })
}
