import { computed, ref } from 'vue'
import type { GoodsRule, GoodsSpec } from '@/api/energyStore'
import { isText, jsonIn, listOf, recordOf } from '@/common/query'

export type SpecGroup = GoodsRule & { chosen: string }

const isRules = listOf(recordOf<GoodsRule>({ ruleName: isText, list: listOf(isText) }))

/** One value of each group is chosen: its first, until the user takes another. */
export function useSpecs(ruleValue: () => string | undefined) {
  /** By the group's place. */
  const taken = ref<string[]>([])

  const groups = computed(() =>
    (jsonIn(ruleValue(), isRules) ?? [])
      .filter(({ list }) => list.length)
      .map((rule, place): SpecGroup => ({ ...rule, chosen: taken.value[place] ?? rule.list[0] })),
  )

  return {
    groups,
    specs: computed(() =>
      groups.value.map(({ ruleName, chosen }): GoodsSpec => ({ ruleName, ruleValue: chosen })),
    ),
    chosenText: computed(() => groups.value.map(({ chosen }) => chosen).join(',')),
    choose: (place: number, value: string) => void (taken.value[place] = value),
  }
}
