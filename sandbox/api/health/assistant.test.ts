import { beforeEach, expect, it } from 'vitest'
import { sessionList, sessionOne } from '../../../src/api/aiChat'
import { callAs } from '../../asApp'
import { reset } from '../../control'
import { demoUser, register } from '../../world/account/accounts'
import { askAssistant } from '../../world/health/assistant'
import { cannedAnswer, quickQuestions } from '../../world/health/assistantAnswers'

beforeEach(reset)

it('has an answer of its own to each quick question, and admits that it is canned', () => {
  const answers = [...quickQuestions.map(({ tagName }) => tagName), '天气'].map(cannedAnswer)
  expect(new Set(answers).size).toBe(answers.length)
  for (const answer of answers) expect(answer).toContain('预设的示例回答')
})

it('warns before it advises', () => {
  expect(cannedAnswer('跑步时胸痛')).toContain('请先停止运动')
})

it("keeps each user's conversations apart, also under the same id", async () => {
  const other = register('13900001111').account
  askAssistant(demoUser.id, '1', '怎么减脂')
  callAs(other.phone)
  expect(await sessionOne({ params: { sessionId: '1' } })).toEqual([])
  askAssistant(other.id, '1', '怎么跑步')
  askAssistant(other.id, '1', '怎么吃')
  expect(await sessionList()).toMatchObject([{ sessionId: '1', title: '怎么跑步' }])
  expect(await sessionOne({ params: { sessionId: '1' } })).toHaveLength(4)
})
