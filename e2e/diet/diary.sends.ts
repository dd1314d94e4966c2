import type { Locator } from '@playwright/test'
import { userWith } from '../../sandbox/world/account/accounts.ts'
import { dailyNeed } from '../../sandbox/world/diet/balance.ts'
import { dietDay, entriesOn } from '../../sandbox/world/diet/diary.ts'
import { foodRecipeDelete, foodRecipeSave } from '../../src/api/food.ts'
import { personalDatau } from '../../src/api/mine.ts'
import { over } from '../samples.ts'
import type { Send } from '../sends.ts'

const entries = ({ id }: { id: string }) => entriesOn(id, dietDay()).length
const confirm = (view: Locator) => view.getByRole('button', { name: '确认' }).click()

export default {
  'a meal': {
    at: ['subPackages/food/addFood', over('subPackages/food/index', { query: { type: 3 } })],
    endpoint: foodRecipeSave,
    before: [(view) => view.getByRole('checkbox', { name: '馒头' }).click(), confirm],
    tap: '确定',
    kept: entries,
    shows: '还可以吃(千卡)',
    below: '馒头',
  },
  'a food that was looked up': {
    at: 'subPackages/food/searchFoodDetail',
    endpoint: foodRecipeSave,
    before: ['记饮食'],
    tap: '确认',
    kept: entries,
    shows: '操作成功',
  },
  'a food taken out of the diary': {
    at: 'subPackages/food/detail',
    endpoint: foodRecipeDelete,
    before: ['水煮蛋'],
    tap: '删除',
    kept: entries,
  },
  'the weight': {
    at: ['subPackages/mine/figure', over<undefined>('pages/index/index')],
    endpoint: personalDatau,
    before: [
      (view) => view.getByRole('button', { name: '修改体重' }).click(),
      (view) => view.getByPlaceholder('请输入内容').fill('80'),
    ],
    tap: '训练目标',
    below: String(dailyNeed({ ...userWith(), weight: 80 })),
  },
} satisfies Record<string, Send>
