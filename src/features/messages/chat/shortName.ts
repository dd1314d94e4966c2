/** A chat's name in its row and its title. An emoji isn't cut in two. */
export const shortName = (name: string) =>
  name.length > 12 ? `${name.slice(0, 12).replace(/[\ud800-\udbff]$/, '')}...` : name
