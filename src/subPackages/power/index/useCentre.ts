import { computed, shallowReactive } from 'vue'
import { getActiveCurrent, getPowerCenter, signIn, type EnergyCenter } from '@/api/energy'
import { today as currentDay } from '@/common/beijing'
import { userId } from '@/common/profile'
import { onNewDay } from '@/composables/onNewDay'
import { useReply } from '@/composables/useReply'
import { useSubmit } from '@/composables/useSubmit'
import { answered, ignoreFailure } from '@/host/failure'
import { onShow } from '@/host/pages'

const todayIn = (centre?: EnergyCenter) =>
  centre?.fullSignRecords.find(({ day }) => day === currentDay())

/** The user's day. A sign-in outlives the page, which may be left and opened again meanwhile. */
const ofToday = () => `${userId()} ${currentDay()}`
const underWay = new Set<string>()
/** The sign-ins on which their users are still to be congratulated, once. */
const news = shallowReactive(new Set<string>())

/** The centre's figures, asked for at every show, which also signs the user in for the day. */
export function useCentre() {
  const { reply: centre, failed, loading, ask } = useReply(() => getPowerCenter())
  const {
    reply: activity,
    failed: noActivity,
    ask: getActiveCurrentMet,
  } = useReply(() => getActiveCurrent())
  const today = computed(() => todayIn(centre.value))
  const showSignIn = computed({
    get: () => news.has(ofToday()) && today.value !== undefined,
    set: () => void news.delete(ofToday()),
  })

  const { submit: signInForToday } = useSubmit(async () => {
    const [user, day] = [{ userId: userId() }, ofToday()]
    if (underWay.has(day)) return
    underWay.add(day)
    const isSigned = async () => todayIn(await getPowerCenter().then(answered))?.isSign
    try {
      await signIn(user, { params: user, whatBecame: async () => (await isSigned()) === true })
      news.add(day)
    } catch (error) {
      return ignoreFailure(error)
    } finally {
      underWay.delete(day)
    }
    await ask()
  })

  /** One sign-in a show, also where the phone's date and the backend's differ. */
  let maySignIn = false

  async function load() {
    void getActiveCurrentMet()
    await ask()
    // While a later question is on its way, what is shown may be out of date.
    if (failed.value || loading.value) return
    if (!maySignIn || today.value?.isSign !== false) return
    maySignIn = false
    await signInForToday()
  }

  function signInAndLoad() {
    maySignIn = true
    void load()
  }
  onShow(signInAndLoad)
  onNewDay(signInAndLoad)

  return { centre, failed, activity, noActivity, load, today, showSignIn }
}
