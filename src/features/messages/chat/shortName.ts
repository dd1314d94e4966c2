import { shortened } from '@/common/shortened'

/** A chat's name in its row and its title. */
export const shortName = (name: string) => shortened(name, 12)
