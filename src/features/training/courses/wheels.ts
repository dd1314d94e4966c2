/** A column of a picker: 00分, 01分 … */
export const wheel = (length: number, unit: string) =>
  Array.from({ length }, (_, number) => {
    const value = String(number).padStart(2, '0')
    return { value, text: value + unit }
  })

export const clockWheels = [wheel(24, '时'), wheel(60, '分')]
