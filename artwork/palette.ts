import { colors, primaryStops } from '../src/styles/tokens'

/**
 * The colours of every picture. A table names a colour from here, so that all pages match. Green and
 * blue are brighter than texts may be.
 */
export const red = colors.primary
export const orange = '#FF7A2F'
export const gold = colors.gold
export const green = '#1FA463'
export const teal = '#17A2B8'
export const blue = '#3B7BFF'
export const purple = '#B84BE0'
export const pink = '#FF5C8A'
export const brown = colors.goldInk

export const ink = colors.ink
export const slate = '#5B6270'
export const grey = '#8A8F99'
export const silver = colors.faint
export const line = '#E6E8EC'
export const mist = '#F5F6F8'
export const white = colors.white

/** Grounds, from the first colour (top left) to the last (bottom right). */
export const grounds = {
  red: [colors.primaryLight, colors.primary, colors.primaryDark],
  button: primaryStops,
  sunset: ['#FFB26B', '#FF7A4D', '#EE3F55'],
  /** For white texts. */
  ember: ['#DB6415', '#D24317', '#C4203F'],
  gold: ['#FFE9BF', '#FFD38A'],
  night: ['#4A5164', '#2B3040', '#1E2230'],
  violet: ['#9A7BFF', '#6C4DF2'],
  blue: ['#6FB1FF', blue],
  teal: ['#5FD6CF', '#17A2B8'],
  green: ['#6FDBA0', green],
  pink: ['#FFA3BD', '#FF5C8A'],
  rose: ['#FFF1F3', '#FFDCE1'],
  peach: ['#FFF3E8', '#FFE0CC'],
  sky: [colors.linkTint, '#D8E6FF'],
  mint: [colors.successTint, '#D3F0E0'],
  cream: ['#FFF8E8', '#FFEEC9'],
  lilac: ['#F5F0FF', '#E5DBFF'],
  mist: ['#FAFBFC', '#EEF0F4'],
  paper: [colors.white, '#F3F4F7'],
  /** From a tint at the top to the page's white. */
  blush: ['#FFDDE2', '#FFF3F5', colors.white],
  /** From a tint at the top to the page's grey. */
  dawn: ['#FFCDD4', '#FFE7E2', colors.page],
} satisfies Record<string, string[]>

export type Ground = keyof typeof grounds

/** The soft grounds on which people and dishes stand. */
export const pastels = ['#DCE8FF', '#FFE1E1', '#DFF4E6', '#FFEED6', '#EAE2FF', '#D9F1F3', '#FFE3EF']
