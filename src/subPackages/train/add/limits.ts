/** The figures that are typed, with the words of their popups. */
export const amounts = {
  count: {
    title: '请输入次数（5-100次）',
    placeholder: '请输入次数',
    range: [5, 100],
    outOfRange: '次数最少为5次，最多为100次',
  },
  weight: {
    title: '请选择负重（kg：0-10kg）',
    placeholder: '请输入负重',
    range: [0, 10],
    outOfRange: '负重最少为0kg，最多为10kg',
  },
  loop: {
    title: '请选择循环次数（1-100次）',
    placeholder: '请输入循环次数',
    range: [1, 100],
    outOfRange: '次数最少为1次，最多为100次',
  },
}

export type Amount = keyof typeof amounts

/** What is wrong with a typed figure, if anything. An empty field counts as 0. */
export function faultOf(amount: Amount, text: string) {
  const { range, outOfRange } = amounts[amount]
  if (Number(text) < range[0] || Number(text) > range[1]) return outOfRange
  return /^\d+$/.test(text) ? undefined : '请输入整数'
}

/** Of an action and of a rest. */
export const leastSeconds = 10

export const faultOfTime = (seconds: number) =>
  seconds < leastSeconds ? `选择时间最少为${leastSeconds}秒` : undefined

/** The count with which an action starts when it is given a unit. */
export const firstCounts = { 计时: leastSeconds, 计数: amounts.count.range[0] }
