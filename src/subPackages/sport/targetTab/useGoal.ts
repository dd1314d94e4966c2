import { computed, ref } from 'vue'

/** By `goalCurrent`. */
export const goalKinds = [
  { name: '距离', unit: '公里', chips: [1, 3, 5, 10, 20, 30] },
  { name: '时长', unit: '分钟', chips: [10, 20, 30, 40, 60, 90] },
] as const

/** Why a value is no goal of that kind, if it isn't. */
export function faultOf(kind: 0 | 1, text: string) {
  const value = Number(text)
  if (!value) return kind ? '时长不可为0' : '距离不可为0'
  if (kind === 1 && value >= 600) return '分钟数不能超过600'
}

/** A distance or a duration, from a chip or typed. */
export function useGoal() {
  const current = ref<0 | 1>(0)
  const activeGl = ref('1')
  const showCustomNum = ref('10')
  /** Minutes count only once they are saved; a distance is shown as it is typed. */
  const customNumtwo = ref('0')
  /** The value of the highlighted chip. */
  const currentTab = ref<number | ''>('')

  const kind = computed(() => goalKinds[current.value])
  const shown = computed(() => (current.value ? showCustomNum : activeGl).value)
  const typed = computed({
    get: () => (current.value ? customNumtwo : activeGl).value,
    set: (text) => ((current.value ? customNumtwo : activeGl).value = text),
  })

  function switchTo(tab: 0 | 1) {
    current.value = tab
    activeGl.value = showCustomNum.value = String(kind.value.chips[0])
    customNumtwo.value = '0'
    currentTab.value = ''
  }

  function take(value: number) {
    typed.value = String(value)
    if (current.value) showCustomNum.value = String(value)
    currentTab.value = kind.value.chips.find((chip) => chip === value) ?? ''
  }

  /** Answers why the typed value is refused. */
  function saveTyped() {
    currentTab.value = ''
    const fault = faultOf(current.value, typed.value)
    if (!fault) take(Number(typed.value))
    return fault
  }

  return { current, kind, shown, typed, currentTab, switchTo, take, saveTyped }
}
