declare module '@/common/events' {
  interface AppEvents {
    /** Music was chosen for a workout. */
    addMUseic: [choice: { data: unknown }]
    /** Finishing a tracked workout failed. */
    delMove: [failure: { data: 0 }]
  }
}

export {}
