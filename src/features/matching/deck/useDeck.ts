import { computed, nextTick, ref, shallowRef } from 'vue'
import { pairlinkList, showImg, type SwipeAllowance } from '@/api/pairLink'
import { onAppEvent } from '@/common/events'
import { tellFailure } from '@/composables/useSubmit'
import { answered, failureOf, isFinalRefusal, type Failure } from '@/host/failure'
import { noneLeft, swipe, tellLimit, type Verdict } from '../swipe'
import { useTellPair } from '../useTellPair'
import { withTags, type Card, type Thrown } from './card'

/**
 * The cards of the partner deck, the swipes on them, and what the day still allows. `isShown`: the
 * user is at the deck, as far as its page knows.
 */
export function useDeck(cityCode: () => string, isShown: () => boolean) {
  const tellPair = useTellPair({ isShown })

  /** The cards of one stack, the thrown ones included. Empty: there is no stack. */
  const ttlist = shallowRef<Card[]>([])
  const canSwipeCount = ref(100)
  const matchRight = ref(false)
  const isUsedUp = computed(() =>
    noneLeft({ canSwipeCount: canSwipeCount.value, right: matchRight.value }),
  )
  /** Whether the user has a matching profile. */
  const isAllInfo = ref(true)
  const asking = ref(false)
  const failed = shallowRef<Failure>()

  /** The cards of the latest batch. */
  let currentIds = ''
  let thrownCount = 0
  /** Everybody who came since the deck was loaded: a batch knows only of the one before it. */
  let dealt = new Set<string>()
  /** Swipes are sent one after another, so the last reply tells what is left. */
  let swipesSent = Promise.resolve()

  function allow(allowance: SwipeAllowance) {
    canSwipeCount.value = allowance.canSwipeCount
    matchRight.value = allowance.right
  }

  async function takeBatch(uids?: string) {
    const reply = answered(await pairlinkList({ params: { cityCode: cityCode(), uids } }))
    currentIds = reply.items.map(({ id }) => id).join(',')
    const fresh = reply.items.filter(({ userId }) => !dealt.has(userId))
    for (const { userId } of fresh) dealt.add(userId)
    ttlist.value = [...ttlist.value, ...fresh.map(withTags)]
    return reply
  }

  let lastAnswer = Promise.resolve()

  /** One question at a time. */
  function ask(question: () => Promise<unknown>) {
    if (asking.value) return
    asking.value = true
    failed.value = undefined
    lastAnswer = question()
      .catch((error) => void (failed.value = failureOf(error)))
      .then(() => void (asking.value = false))
    return lastAnswer
  }

  const getTtList = () =>
    ask(async () => {
      // Else the last people swiped would come again.
      await swipesSent
      isAllInfo.value = answered(await showImg()).status !== 0
      dealt = new Set(ttlist.value.map(({ userId }) => userId))
      if (isAllInfo.value) allow(await takeBatch())
    })

  const addTtList = () => ask(() => takeBatch(currentIds))

  /** A new day or a bought right may have freed swipes, of which an earlier question knows nothing. */
  async function renewAllowance() {
    await lastAnswer
    await ask(async () => allow(await takeBatch(currentIds)))
  }

  async function send({ userId, userAvatar: avatar, userName: name }: Card, verdict: Verdict) {
    const before = { canSwipeCount: canSwipeCount.value, right: matchRight.value }
    const result = await swipe(userId, verdict, before)
    allow(result)
    if (verdict === 'love' && result.linkId) {
      await tellPair({ id: result.linkId, avatar, name })
    } else if (isUsedUp.value) tellLimit()
  }

  /** The backend has heard nothing: the card comes back behind the top one, which may be held. */
  async function putBack(card: Card) {
    // A stack that this throw has emptied goes first, for a new one to begin.
    await nextTick()
    ttlist.value = ttlist.value.toSpliced(thrownCount + 1, 0, card)
  }

  function ttChange({ type, currentItem, currentIndex }: Thrown) {
    if (!currentItem) return
    swipesSent = swipesSent
      .then(() => send(currentItem, type))
      .catch((error) => {
        const failure = failureOf(error)
        tellFailure(failure)
        if (!isFinalRefusal(failure)) return putBack(currentItem)
        // Whether they come again is up to the backend.
        dealt.delete(currentItem.userId)
      })
    thrownCount = currentIndex + 1
    if (currentIndex > ttlist.value.length - 4) void addTtList()
    dropSpentStack()
  }

  function dropSpentStack() {
    if (thrownCount < ttlist.value.length) return
    ttlist.value = []
    thrownCount = 0
  }

  /** Takes cards out without a throw. */
  function drop(fits: (card: Card, at: number) => boolean) {
    ttlist.value = ttlist.value.filter((card, at) => at < thrownCount || !fits(card, at))
    dropSpentStack()
  }
  onAppEvent('partner:decided', (userId) => drop((card) => card.userId === userId))
  const dropTop = () => drop((_, at) => at === thrownCount)

  return {
    ttlist,
    canSwipeCount,
    matchRight,
    isUsedUp,
    isAllInfo,
    asking,
    failed,
    getTtList,
    renewAllowance,
    ttChange,
    dropTop,
  }
}
