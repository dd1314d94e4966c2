/** A workout's steps, from readings of a counter that began long before it and may begin anew. */
export class StepAccount {
  /** Of the workout (on any phone), and between the last two readings. */
  numberOfStepsIos = 0
  dataDifference = 0
  /** Of the latest reading, and of the one before it. */
  startTime = Date.now()
  endTime = this.startTime + 1000
  private lastData?: number

  /** The first count, and any that has fallen, only sets the baseline. */
  take(count: number) {
    this.dataDifference = this.lastData ? Math.max(count - this.lastData, 0) : 0
    this.numberOfStepsIos += this.dataDifference
    this.lastData = count
    this.endTime = this.startTime
    this.startTime = Date.now()
  }

  /** The steps until the next reading don't count. */
  skip() {
    this.lastData = undefined
  }
}
