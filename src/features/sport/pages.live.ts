/** What the music picker tells the workout below it. */
export interface LiveWorkoutPage {
  /** Plays what is stored for the sport now, or falls silent when nothing is. */
  readonly getMusic: () => void
  /** Sets the music's disc turning. */
  readonly Picturerotation: () => void
}

declare module '@/host/pages' {
  interface Queries {
    /** The countdown. `type` 4 leads to the treadmill, anything else outdoors. */
    'subPackages/sport/backwards': { type?: number }
    /** With `run` they go on with the open workout, else they start one. */
    'subPackages/sport/RealTime': { run?: 'Resume' }
    'subPackages/sport/RealTreadmill': { run?: 'Resume' }
  }
  interface Published {
    'subPackages/sport/RealTime': LiveWorkoutPage
    'subPackages/sport/RealTreadmill': LiveWorkoutPage
  }
}
