/**
 * The greys and reds of what the simulated phone draws as its own, which don't follow the app's
 * look. `settings` is `var(--system-settings)` in a style.
 */
export const systemColors = {
  /** The phone's body, and the call screen. */
  dark: '#16181D',
  rim: '#3A3D45',
  /** What the framed phone lies on. */
  desk: '#ECEEF2',
  wallpaper: 'linear-gradient(160deg, #33415C, #7D5A7E 60%, #D98880)',
  settings: '#F2F3F7',
  /** Banners and dialogs that blur what is behind them. */
  frost: 'rgb(247 247 249 / 90%)',
  frostLine: 'rgb(60 60 67 / 20%)',
  frostPressed: 'rgb(0 0 0 / 8%)',
  toast: 'rgb(34 34 34 / 88%)',
  red: '#FF3B30',
}

/** The drawn city that stands in for a map service. */
export const mapColors = {
  land: '#F5F5F3',
  park: '#DEF0D8',
  water: '#CDE4F5',
  house: '#EBEAE7',
  street: '#FFFFFF',
  avenue: '#FFEEC5',
  edge: '#E3E2DE',
}
