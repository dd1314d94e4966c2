declare module '@/host/storage' {
  interface Stored {
    /** The home tab's last reading of the step counter. */
    numberOfSteps: number
    /** iOS has had its one chance to ask for the permission to count steps. */
    isFirstRunQueryStep: true
    /** Steps could be counted at the dashboard's last reading. */
    todaySportStepShowLocation: boolean
  }
}

export {}
