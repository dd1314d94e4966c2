const units = ['B', 'K', 'M', 'G']

/** Bytes as "0B", "1.50K" or "12.00M". */
export function fileSize(bytes: number) {
  const whole = Math.trunc(bytes)
  const step = units.findIndex((_, index) => whole < 1024 ** (index + 1))
  const power = step < 0 ? units.length - 1 : step
  return (power ? (whole / 1024 ** power).toFixed(2) : whole) + units[power]!
}
