import { shallowReactive } from 'vue'
import { askBeforeLeaving } from './browser'

/** A recording that runs. The phone shows that somebody listens. */
export interface OpenMicrophone {
  /** Kept among Android's notifications while it lasts. */
  notice?: string
}

export const openMicrophones = shallowReactive(new Set<OpenMicrophone>())

askBeforeLeaving(() => openMicrophones.size > 0)
