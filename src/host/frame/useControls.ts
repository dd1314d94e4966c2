import { useIntervalFn } from '@vueuse/core'
import { computed, ref, shallowRef, type Ref } from 'vue'
import type { Device } from '../device'
import { failAs, ignoreFailure } from '../failure'
import { getStored } from '../storage'
import { areas, concerns, type Area } from './areas'
import type { Act, Facility, Offer, Offers, Outcome, Readout, Setting } from './control'

const facilities = Object.values(
  import.meta.glob<Facility>('../controls/*.ts', { eager: true, import: 'default' }),
)

export interface Panel {
  area: Area
  title: string
  /** Belongs to the page in sight. */
  isAtHand: boolean
  settings: Setting[]
  acts: (Act | Offer)[]
  readouts: Readout[]
}

/** The controls of the phone and of the other side's hand, by area, for the phone in this frame. */
export function useControls(screen: Readonly<Ref<HTMLIFrameElement | null>>) {
  const phone = () => screen.value?.contentWindow?.device
  /** The phone lives in its own window: it is read again and again. */
  const state = shallowRef<Partial<Device>>({})
  const route = ref('')
  function read() {
    const device = phone()
    if (device) state.value = { ...device, log: [...device.log] }
    const page = screen.value?.contentDocument?.querySelector<HTMLElement>(
      '.page:not([aria-hidden])',
    )
    route.value = page?.dataset.route ?? route.value
  }
  useIntervalFn(read, 400)

  /** None where the sandbox is another machine's, or the backend a real one. */
  const offers = shallowRef<Offers>({})
  void fetch('/sandbox/control').then(async (reply) => {
    if (reply.headers.get('content-type')?.includes('json')) offers.value = await reply.json()
  })

  const panels = computed(() =>
    (Object.keys(areas) as Area[])
      .map((area): Panel => {
        const own = facilities.filter((one) => one.area === area).flatMap((one) => one.controls)
        return {
          area,
          title: areas[area][0],
          isAtHand: concerns(area, route.value),
          settings: own.filter(
            (control): control is Setting => !('act' in control || 'lines' in control),
          ),
          acts: [...own.filter((control) => 'act' in control), ...(offers.value[area] ?? [])],
          readouts: own.filter((control) => 'lines' in control),
        }
      })
      .filter(({ settings, acts }) => settings.length + acts.length),
  )

  function set(key: keyof Device, value: unknown) {
    const isOther = phone()?.[key] !== value
    Object.assign(phone() ?? {}, { [key]: value })
    // No running app changes its system: much is settled as it starts.
    if (key === 'platform' && isOther) screen.value?.contentWindow?.location.reload()
    read()
  }

  async function run(area: Area, control: Act | Offer, value: string): Promise<Outcome> {
    if ('act' in control) {
      const device = phone()
      if (!device) return { done: false, text: '手机还没有启动' }
      const hindrance = control.hindrance?.(device, value)
      if (hindrance) return { done: false, text: hindrance }
      await control.act(device, value)
      read()
      return { done: true, text: '' }
    }
    const reply = await fetch(`/sandbox/control/${area}/${encodeURIComponent(control.label)}`, {
      method: 'POST',
      headers: { token: getStored('token') },
      body: value,
    })
      .catch(failAs('noAnswer'))
      .catch(ignoreFailure)
    if (!reply) return { done: false, text: '后台没有响应' }
    if (!reply.ok) return { done: false, text: `失败：${reply.status}` }
    const outcome: Outcome = await reply.json()
    const next = panels.value
      .flatMap(({ acts }) => acts)
      .find((act) => act.label === control.handsTo)
    return next && outcome.done ? run(area, next, outcome.text) : outcome
  }

  return { state, route, panels, set, run }
}
