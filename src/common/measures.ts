/**
 * Keeps what is a height, weight or the like while it is typed: digits, at most one point and two
 * decimals. Text that doesn't begin so becomes empty.
 */
export const handleInput = (text: string) => /^\d*\.?\d{0,2}/.exec(text)?.[0] ?? ''
