import { attempt, engineInited, holder, isFilled, toInteger } from './engine'

const split = (list: unknown) => String(list).split(',')

/** Two comma lists as a record; a key without a value maps to nothing. */
export const pairsOf = (keys: unknown, values: unknown) =>
  Object.fromEntries(split(keys).map((key, index) => [key, split(values)[index]]))

/** What the engine gets of a field, by the mark behind the field's name. */
const conversions: Record<string, (value: unknown, given: Record<string, unknown>) => unknown> = {
  '': (value) => value,
  '#': toInteger,
  '[#]': (value) => split(value).map(toInteger),
  '[]': split,
  '{values}': (keys, { values }) => pairsOf(keys, values),
}

/**
 * Forwards a call to the engine's operation of the same name. `fields` are its arguments in their
 * order, `callbacks` the keys under which the engine gets what the caller gives behind the record:
 *
 *     name      as it is            name#       a number, also given as text
 *     name[]    a comma list        name[#]     a comma list of numbers
 *     keys{values}  two comma lists, paired by their positions
 *
 * All fields but `channelId` must be given.
 */
export function operation(name: string, fields: string, callbacks: string[] = []) {
  const required = (fields.match(/\w+/g) ?? []).filter((field) => field !== 'channelId')
  const texts = required.map((field): [string, string] => [field, `${field} 为空`])
  const parameters = [...fields.matchAll(/(\w+)(\S*)/g)]

  return (given: object, ...called: unknown[]) => {
    if (!engineInited()) return
    void attempt(name, () => {
      const record = given as Record<string, unknown>
      if (!isFilled(record, texts)) return
      const result = holder.RCIMIWEngineInstance!.perform(
        name,
        ...parameters.map(([, field, mark]) => conversions[mark](record[field], record)),
        Object.fromEntries(callbacks.map((key, index) => [key, called[index]])),
      )
      console.debug(`Chat, ${name}: ${result}`)
    })
  }
}
