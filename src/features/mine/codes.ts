/** What the app's QR codes say. A coach's is made by the coaches' app. */
const userMark = 'qen:1:'
const coachMark = 'qen:3:'

export const userCode = (userId: string) => userMark + userId

/** Whose code a text is. Undefined for any other, a gym's voucher too. */
export function ownerOfCode(text: string): { role: 'coach' | 'user'; id: string } | undefined {
  if (text.includes(coachMark)) return { role: 'coach', id: text.split(':')[2] }
  if (text.includes(userMark)) return { role: 'user', id: text.split(userMark)[1] }
  return undefined
}
