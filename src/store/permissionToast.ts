import { defineStore } from 'pinia'

/** Why the app asks for a permission. */
export interface Explanation {
  title: string
  text: string
}

/** What is explained while the system's permission dialog is on the screen. */
export const usePermissionToast = defineStore('permissionToast', {
  state: () => ({ explanations: [] as Explanation[] }),
  actions: {
    explain(explanations: Explanation[]) {
      this.explanations = explanations
    },
  },
})
