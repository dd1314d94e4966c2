import { computed, type Ref } from 'vue'
import { dateList as askDateList, foodRecipelistInfo } from '@/api/food'
import { userId } from '@/common/profile'
import { useReply } from '@/composables/useReply'

/** A reply about the chosen day. What stood there before stays until it arrives, and says so. */
export function useDayReply<Reply>(
  dateTime: Ref<string>,
  send: (day: string) => Promise<Reply | false>,
) {
  const { reply, ...state } = useReply(async () => {
    const day = dateTime.value
    const answer = await send(day)
    return answer !== false && { day, answer }
  })
  return {
    ...state,
    reply: computed(() => reply.value?.answer),
    isOutdated: computed(() => reply.value !== undefined && reply.value.day !== dateTime.value),
    /** The user has changed what is shown. */
    outdate: () => void (reply.value &&= { ...reply.value, day: '' }),
  }
}

/** What the user ate on the chosen day, and the days on which they ate anything. */
export const useDayMeals = (dateTime: Ref<string>) => ({
  eaten: useDayReply(dateTime, (addTime) =>
    foodRecipelistInfo({ params: { addTime, toUserId: userId() } }),
  ),
  recorded: useReply(() => askDateList()),
})
