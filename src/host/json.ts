/** What a JSON text holds; undefined when it is none. Whoever reads it checks its shape. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch (error) {
    if (error instanceof SyntaxError) return undefined
    throw error
  }
}
