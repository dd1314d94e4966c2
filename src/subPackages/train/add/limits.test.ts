import { expect, test } from 'vitest'
import { faultOf, faultOfTime, type Amount } from './limits'

const whole = '请输入整数'

test.each<[Amount | 'time', string[], string | undefined]>([
  ['count', ['5', '100'], undefined],
  ['count', ['4', '101', '', '4.5'], '次数最少为5次，最多为100次'],
  ['count', ['5.5', '1e1', '五'], whole],
  ['weight', ['0', '10'], undefined],
  ['weight', ['-1', '11'], '负重最少为0kg，最多为10kg'],
  ['weight', ['', '2.5'], whole],
  ['loop', ['1', '100'], undefined],
  ['loop', ['0', '101', ''], '次数最少为1次，最多为100次'],
  ['loop', ['1.5'], whole],
  ['time', ['10', '3599'], undefined],
  ['time', ['0', '9'], '选择时间最少为10秒'],
])('%s %j: %s', (figure, texts, fault) => {
  for (const text of texts) {
    expect(figure === 'time' ? faultOfTime(Number(text)) : faultOf(figure, text), text).toBe(fault)
  }
})
