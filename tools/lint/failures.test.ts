import { ESLint } from 'eslint'
import { expect, it } from 'vitest'

const eslint = new ESLint()

it.each([
  ['try { go() } catch {}', true],
  ['try { go() } catch (error) { console.error(error) }', true],
  ['go().catch(() => undefined)', true],
  ['go().catch(leave)', true],
  ['go().then(show, (_error) => [])', true],
  ['Promise.allSettled([go()])', true],
  ['go().catch(ignoreFailure)', false],
  ['go().then(show, onFailure(leave))', false],
  ['try { go() } catch (error) { if (!isRefusal(error)) throw error }', false],
  ['go().catch((error) => failureIn(error)?.kind)', false],
])('%s is blind: %s', { timeout: 60_000 }, async (code, isBlind) => {
  const [{ messages }] = await eslint.lintText(code, { filePath: 'src/common/usage.ts' })
  expect(messages.some(({ ruleId }) => ruleId === 'failures/no-blind-catch')).toBe(isBlind)
})
