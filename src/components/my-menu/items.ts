/** What the home tab can show. An item is its place here. */
export const menuItems = ['今日', '跑步', '徒步', '骑行', '课程'] as const

/** The items that have a today-data card. The three sports are their own `MoveType`. */
export const kinds = [1, 2, 3, 4] as const
export type Kind = (typeof kinds)[number]
export type MenuItem = 0 | Kind

export const lessonKind = 4
