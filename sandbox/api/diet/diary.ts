import {
  dateList,
  foodRecipechangFoodNum,
  foodRecipeDelete,
  foodRecipelistInfo,
  foodRecipeSave,
  listInfoByUserIdAndNowTime,
  studentGetCoachSuggestM,
  type DietDay,
} from '../../../src/api/food'
import { foodDiet } from '../../../src/api/home'
import { answer, refuse } from '../../answer'
import { coachById } from '../../world/booking/coaches'
import { bondsOf } from '../../world/booking/students'
import { advisedNeed, balanceOf, dailyNeed } from '../../world/diet/balance'
import {
  adviceOn,
  changeEntry,
  dietDay,
  entriesOn,
  gramsOf,
  kcalOf,
  record,
  recordedDays,
  removeEntry,
  type Entry,
} from '../../world/diet/diary'
import { checkedDate } from '../../world/sport/days'

function byMeal(entries: Entry[]): DietDay {
  const [breakfast, lunch, dinner, extraMeal] = [0, 1, 2, 3].map((meal) => {
    const eaten = entries.filter((entry) => entry.meal === meal)
    const item = eaten.map((entry) => {
      const { name, img, units } = entry.food
      const { id, quantity } = entry
      return { id, name, img, units, quantity, caloricKcalTotal: kcalOf([entry]) }
    })
    return { item, caloricKcalTotal: kcalOf(eaten) }
  })
  return { breakfast, lunch, dinner, extraMeal }
}

answer(foodRecipelistInfo, ({ query, user }) => {
  if (query.toUserId !== user.id) refuse('只能查看自己的饮食记录')
  return byMeal(entriesOn(user.id, checkedDate(query.addTime)))
})
answer(dateList, ({ user }) => recordedDays(user.id))

answer(foodRecipeSave, ({ body, user }) =>
  record(user.id, body.addTime, body.dietaryType, body.foods),
)
answer(foodRecipechangFoodNum, ({ body, user }) => changeEntry(user.id, body.id, body))
answer(foodRecipeDelete, ({ body, user }) => removeEntry(user.id, body.id))

answer(listInfoByUserIdAndNowTime, ({ query, user }) => {
  const eaten = entriesOn(user.id, checkedDate(query.date))
  return {
    ...balanceOf(user, query.date),
    totalCarbohydrate: gramsOf(eaten, 'carbohydrate'),
    totalProtein: gramsOf(eaten, 'protein'),
    totalFat: gramsOf(eaten, 'fat'),
    isCoach: bondsOf(user.id).length > 0,
  }
})

answer(foodDiet, ({ query, user }) => {
  const byCoach = bondsOf(user.id).length ? advisedNeed(user) : 0
  const intake = query.tag === '2' ? byCoach : dailyNeed(user)
  return { status: intake ? (1 as const) : (0 as const), ...balanceOf(user, dietDay(), intake) }
})

answer(studentGetCoachSuggestM, ({ query, user }) =>
  adviceOn(user.id, checkedDate(query.addTime)).map(({ coachId, entries }) => ({
    ...byMeal(entries),
    fromUserName: coachById(coachId)!.name,
  })),
)
