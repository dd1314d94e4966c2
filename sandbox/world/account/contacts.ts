import type { EmergencyContact } from '../../../src/api/common'
import type { Account } from './accounts'
import { newId, seeded } from '../state'

/** Who is told when a user raises the alarm, by the user. */
const contacts = seeded(() => new Map<string, EmergencyContact[]>())

export const mostContacts = 3

export const contactsOf = ({ id }: Account) => contacts().get(id) ?? []

function keep(user: Account, kept: EmergencyContact[]) {
  contacts().set(user.id, kept)
  user.isUrgencyList = kept.length ? 1 : 0
}

export const addContact = (user: Account, contact: Omit<EmergencyContact, 'id'>) =>
  keep(user, [...contactsOf(user), { ...contact, id: newId() }])

/** Changes a contact, or drops it. False when the user has none with this id. */
export function changeContact(user: Account, id: string, changed?: EmergencyContact) {
  const known = contactsOf(user)
  if (!known.some((contact) => contact.id === id)) return false
  keep(
    user,
    known.flatMap((contact) => (contact.id === id ? (changed ?? []) : contact)),
  )
  return true
}
