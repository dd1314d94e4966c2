import { defineStore } from 'pinia'
import type { ImMessage } from '@/host/im/message'
import { removeStored } from '@/host/storage'

/** Values that pages hand each other without a route. Nothing here outlives the process. */
export const useStore = defineStore('app', {
  state: () => ({
    /** The tab that the order list opens on next; null once it was used. */
    orderIndex: 0 as number | null,
    /** The sport of the next workout: 1 run, 2 hike, 3 ride, 4 treadmill. */
    movementType: '' as number | '',
    /** Kind and value of the chosen sport goal. */
    goalCurrent: 0,
    goalNumber: '' as number | string,
    /** The latest chat message; every new value means that one arrived or was recalled. */
    msgAdd: {} as Partial<ImMessage>,
    /** A notice of new coupons is on the screen. */
    isCoupon: false,
    /** The message tab's badge. */
    msgCount: 0,
    hasLogin: false,
    userInfo: {} as { token?: string },
  }),
  actions: {
    SET_ORDER_INDEX(index: number | null) {
      this.orderIndex = index
    },
    addmovementType({ movementType }: { movementType: number | '' }) {
      this.movementType = movementType
    },
    updateGoal(goal: { goalCurrent: number; goalNumber: number | string }) {
      this.goalCurrent = goal.goalCurrent
      this.goalNumber = goal.goalNumber
    },
    /** Two equal messages are still two changes. */
    addMsg({ message }: { message: ImMessage }) {
      this.msgAdd = { ...message }
    },
    SET_IS_COUPON(isCoupon?: unknown) {
      this.isCoupon = Boolean(isCoupon)
    },
    updataMsgNum(count: number) {
      this.msgCount = count
    },
    login(user: { token?: string }) {
      this.hasLogin = true
      this.userInfo = user
    },
    logout() {
      this.hasLogin = false
      this.userInfo = {}
      removeStored('userInfo')
      removeStored('token')
    },
  },
})
