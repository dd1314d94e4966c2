import { role, type Role } from '@/api/model'
import { openPerson } from '@/features/community/openPerson'

/** The homepage of whoever liked, followed or commented. Who is no plain user is a coach. */
export const geDetailUser = (id: string, appRole: Role) =>
  openPerson(id, appRole === role.user ? role.user : role.coach, { cityCode: '' })
