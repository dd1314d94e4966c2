import { computed, nextTick, onMounted, onUnmounted, ref, watch, type Ref } from 'vue'
import { isTyping, keyboardCovers, pansForKeyboard } from './keyboard'
import { statusBarHeight } from './system'

/** Px that stay free around the field. */
const gap = 16

/**
 * The style by which a page makes room for the soft keyboard. One that `shrinks` ends above it, and
 * any is pushed up as far as the focused field would still be hidden.
 */
export function useKeyboardRoom(
  frame: Readonly<Ref<HTMLElement | null>>,
  { shrinks, isInSight }: { shrinks: boolean; isInSight: Readonly<Ref<boolean>> },
) {
  const raisedBy = ref(0)
  /** Nothing tells where the field of a web page is: it gets less room and arranges itself. */
  const isInWebPage = ref(false)

  /** A field that is in sight stays in place, under the finger that tapped it. */
  function keepFieldInSight() {
    const covers = isInSight.value ? keyboardCovers.value : 0
    const field = document.activeElement
    if (!covers || !field || !frame.value?.contains(field)) return
    isInWebPage.value = field.matches('iframe')
    if (!isTyping()) return
    const origin = frame.value.getBoundingClientRect().top
    const { top, bottom } = field.getBoundingClientRect()
    const hidden = Math.floor(bottom - origin) - (innerHeight - covers)
    const wanted = Math.max(raisedBy.value, hidden > 0 ? hidden + gap : 0)
    raisedBy.value = Math.max(Math.min(wanted, covers, top - origin - statusBarHeight() - gap), 0)
  }

  if (pansForKeyboard) {
    onMounted(() => {
      // A field moves as it grows, and as its sheet slides in.
      for (const event of ['focusin', 'input', 'transitionend'])
        frame.value!.addEventListener(event, keepFieldInSight)
      addEventListener('blur', keepFieldInSight)
    })
    onUnmounted(() => removeEventListener('blur', keepFieldInSight))
    watch([keyboardCovers, isInSight], () => {
      raisedBy.value = 0
      isInWebPage.value = false
      // What rises with the keyboard by itself has done so by then.
      void nextTick(keepFieldInSight)
    })
  }

  return computed(() => {
    const endsAbove = keyboardCovers.value && (shrinks || isInWebPage.value)
    return {
      bottom: endsAbove ? `${keyboardCovers.value}px` : undefined,
      translate: raisedBy.value ? `0 -${raisedBy.value}px` : undefined,
    }
  })
}
