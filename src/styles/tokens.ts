/**
 * The look of the app: greys and brand colours are written here and nowhere else. What texts are
 * written in has a contrast of 4.5 to white, `page`, `fill` and its own tint, so that it is read in
 * the sun.
 * `primaryTint` is `var(--primary-tint)` in a style, `bg-primary-tint` in a class and
 * `colors.primaryTint` on a canvas or in a picture.
 */
export const colors = {
  /** The brand's red: actions, prices, what is chosen. */
  primary: '#DE0A2E',
  primaryLight: '#FF5468',
  primaryDark: '#C40D2C',
  /** Outlines and dashes on a tint. */
  primaryLine: '#FFC2CB',
  /** A ground that is meant to be seen: the top of a page, a coupon. */
  primarySoft: '#FFE4E8',
  /** The ground of a chosen chip or a tag. */
  primaryTint: '#FFF1F2',

  // Texts, from the strongest to the weakest.
  ink: '#222222',
  body: '#505050',
  hint: '#6F6F6F',
  /** What a field asks for, and a struck-out price. */
  placeholder: '#8C8C8C',
  /** Carets, empty ticks, what is disabled. */
  faint: '#C4C8CF',

  /** The outline of a control. */
  edge: '#DFE2E7',
  /** Between two rows. */
  line: '#EEEEEE',
  /** The ground of a field, a chip or a missing picture on a card. */
  fill: '#F5F7F9',
  page: '#F8F8F8',
  /** A white row under the finger. */
  pressed: '#FAFAFA',
  white: '#FFFFFF',
  /** Dark cards and pages. */
  night: '#1F232C',
  black: '#000000',

  success: '#15804C',
  successTint: '#ECF9F2',
  warning: '#B4540A',
  warningTint: '#FFF4E6',
  link: '#2B66E0',
  linkTint: '#EEF4FF',
  /** Ranks, members, prizes. */
  gold: '#E5A300',
  goldLight: '#FFD15C',
  goldTint: '#FFF1D6',
  /** Text on a gold or a warning tint. */
  goldInk: '#9A5B13',
  /** Ratings. */
  star: '#FFB400',
  /** The way towards a daily target. */
  coral: '#FF6A5B',
  /** A scratch card's cover, where its picture is missing. */
  foil: '#646464',
}

/** What lets the ground show through. */
export const veils = {
  /** Behind a sheet or a dialog. */
  mask: 'rgb(0 0 0 / 50%)',
  /** Under a text on a picture. */
  maskLight: 'rgb(0 0 0 / 35%)',
  /** Where only one thing is to be seen. */
  maskDark: 'rgb(0 0 0 / 75%)',
  /** A chip or a field on a coloured ground. */
  glass: 'rgb(255 255 255 / 20%)',
  /** The lesser text on a coloured ground. */
  whiteSoft: 'rgb(255 255 255 / 90%)',
}

/** The stops of the main button, from top to bottom. */
export const primaryStops = ['#EE144A', '#EA1435', '#E20A2F']

export const gradients = {
  primaryGradient: `linear-gradient(${primaryStops[0]}, ${primaryStops[1]} 45%, ${primaryStops[2]})`,
  /** The red head of a page. */
  heroGradient: `linear-gradient(155deg, ${colors.primaryLight}, ${colors.primary} 55%, ${colors.primaryDark})`,
  goldGradient: `linear-gradient(${colors.goldTint}, ${colors.goldLight})`,
}

/** `box-shadow: var(--shadow-card)`, or the class `shadow-card`. */
export const shadows = {
  card: '0 4rpx 24rpx rgb(20 24 40 / 6%)',
  /** Above a bar at the bottom of the screen. */
  bar: '0 -8rpx 40rpx rgb(20 24 40 / 6%)',
  /** A button above a map or a list. */
  float: '0 4rpx 16rpx rgb(0 0 0 / 14%)',
  /** A banner or a dialog without a mask. */
  popup: '0 12rpx 48rpx rgb(20 24 40 / 22%)',
  /** The glow under something red. */
  glow: '0 12rpx 28rpx rgb(234 20 53 / 24%)',
}
