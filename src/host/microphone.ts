import { shallowReactive } from 'vue'

/** A recording that runs. The phone shows that somebody listens. */
export interface OpenMicrophone {
  /** Kept among Android's notifications while it lasts. */
  notice?: string
}

export const openMicrophones = shallowReactive(new Set<OpenMicrophone>())
