import { computed, ref } from 'vue'
import { getActiveCurrent, getPowerCenter, signIn } from '@/api/energy'
import { today as currentDay } from '@/common/beijing'
import { userId } from '@/common/profile'
import { onNewDay } from '@/composables/onNewDay'
import { useReply } from '@/composables/useReply'
import { ignoreFailure } from '@/host/failure'
import { onShow } from '@/host/pages'

/** The centre's figures, asked for at every show, which also signs the user in for the day. */
export function useCentre() {
  const { reply: centre, failed, loading, ask } = useReply(() => getPowerCenter())
  const {
    reply: activity,
    failed: noActivity,
    ask: getActiveCurrentMet,
  } = useReply(() => getActiveCurrent())
  const today = computed(() =>
    centre.value?.fullSignRecords.find(({ day }) => day === currentDay()),
  )
  const showSignIn = ref(false)

  /** One sign-in a show, also where the phone's date and the backend's differ. */
  let maySignIn = false

  async function load() {
    void getActiveCurrentMet()
    await ask()
    // While a later question is on its way, what is shown may be out of date.
    if (failed.value || loading.value) return
    if (!maySignIn || today.value?.isSign !== false) return
    maySignIn = false
    const user = { userId: userId() }
    try {
      await signIn(user, { params: user })
    } catch (error) {
      return ignoreFailure(error)
    }
    showSignIn.value = true
    await ask()
  }

  function signInAndLoad() {
    maySignIn = true
    void load()
  }
  onShow(signInAndLoad)
  onNewDay(signInAndLoad)

  return { centre, failed, activity, noActivity, load, today, showSignIn }
}
