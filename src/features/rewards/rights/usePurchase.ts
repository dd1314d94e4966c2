import { computed, ref } from 'vue'
import { vipInfo, vipOrder, type RightCode } from '@/api/driftNotes'
import { rightFlags } from '@/api/rights'
import { profileSaved } from '@/common/profile'
import { useReply } from '@/composables/useReply'
import { useSubmit } from '@/composables/useSubmit'
import { useCreateThenPay } from '@/features/pay/useCreateThenPay'
import { useApplePurchase } from '@/features/wallet/applePurchase'
import { usePage } from '@/host/pages'
import { isIos } from '@/host/system'

/**
 * The offer of a paid right, and buying a month of it: through Apple on iOS, after which `onBought`
 * runs; elsewhere at the checkout, which takes the page's place. A popup tells whether it is open:
 * what it sells is wanted no longer than that.
 */
export function usePurchase(
  code: RightCode,
  { isOpen = () => true, onBought }: { isOpen?: () => boolean; onBought?: () => void } = {},
) {
  const { reply: offer, failed, ask: loadOffer } = useReply(() => vipInfo({ params: { code } }))
  void loadOffer()

  const onIos = isIos()
  const price = computed(() => offer.value?.[onIos ? 'iosPrice' : 'androidPrice'])
  /** For the overlay. */
  const isWithApple = ref(false)

  const { isInSight } = usePage()
  const isWanted = () => isInSight() && isOpen()
  const createThenPay = useCreateThenPay(isWanted)
  const buyFromApple = useApplePurchase(() => {
    onBought?.()
    profileSaved({ [rightFlags[code]]: true })
    return loadOffer()
  }, isWanted)

  const { submit: buy, submitting: buying } = useSubmit(
    async () => {
      if (!offer.value || price.value === undefined) return
      const { iosProductId } = offer.value
      const wish = { rightsCode: code, price: price.value, originalPrice: price.value }
      const order = async () => (await vipOrder(wish)).orderNumber
      if (!onIos) return createThenPay(wish, order, { type: code })

      isWithApple.value = true
      await buyFromApple([iosProductId], iosProductId, order).finally(
        () => (isWithApple.value = false),
      )
    },
    { apart: 1000 },
  )

  return { offer, failed, loadOffer, price, isWithApple, buy, buying }
}
