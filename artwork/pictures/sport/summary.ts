import { badge, icon, picture } from '../../kinds'
import { green, ink, line, red, silver, white } from '../../palette'
import { box, circle, shape, stroke, symbol } from '../../parts'
import { sportBadges } from './sports'

/** A button that floats above a map. */
const floating = (name: string) =>
  picture(
    88,
    88,
    circle(44, 44, 36, { fill: line }),
    circle(44, 44, 35, { fill: white, lifted: true }),
    symbol(name, { x: 44, y: 44, size: 38, color: ink }),
  )

/** Its foot stands on the place. */
const pin = (color: string, name: string) =>
  picture(
    80,
    96,
    shape('M40 96L12 64A39 39 0 1 1 68 64Z', white),
    shape('M40 87L16 60A33 33 0 1 1 64 60Z', color),
    symbol(name, { x: 40, y: 38, size: 38 }),
  )
const start = pin(green, 'ph:play-fill')
const end = pin(red, 'ph:flag-checkered-fill')

const target = (name: string, ground: string) =>
  badge(name, { size: 104, ground, color: white, round: true })
const community = target('ph:planet-fill', 'red')
const wechat = target('ph:wechat-logo-fill', 'green')

const arrow = (way: 'up' | 'down', color: string) =>
  icon(`ph:arrow-${way}-bold`, { size: 32, color })
const play = icon('ph:play-circle-fill', { size: 48, color: red })

/** The lanes of a stadium's bend. */
const lanes = [0, 1, 2, 3].map((lane) =>
  stroke(
    `M${250 + lane * 34} 150C${330 + lane * 34} ${30 + lane * 22} 520 ${lane * 26} 700 ${lane * 26}`,
    '#FFFFFF12',
    12,
  ),
)

/** The summary of a workout, its replay and its post; the shared page and its site. */
export default {
  'sorvek/action/fanhui.png': floating('ph:caret-left-bold'),
  'sorvek/action/dingW.png': floating('ph:crosshair-bold'),
  'sorvek/action/zantT.png': play,
  'sorvek/action/initiate.png': start,
  'sorvek/action/lastEnd.png': end,
  'sorvek/action/mkxian.png': picture(
    630,
    8,
    ...Array.from({ length: 40 }, (_, dash) => box(dash * 16, 3, 8, 2, { fill: line })),
  ),
  'sorvek/action/psUp.png': arrow('up', red),
  'sorvek/action/psDown.png': arrow('down', green),
  'sorvek/action/share01.png': community,
  'sorvek/action/share02.png': wechat,
  'sorvek/action/share03.png': target('ph:aperture-fill', 'sunset'),

  'static/start.png': start,
  'static/lastEnd.png': picture(
    80,
    96,
    shape('M40 0L80 96L40 78L0 96Z', white),
    shape('M40 17L67 82L40 70L13 82Z', ink),
  ),

  'sorvek/action/shareEnd.png': icon('ph:x-bold', { size: 48, color: ink }),
  'sorvek/action/cityNow.png': icon('ph:map-pin', { size: 48, color: ink }),
  'sorvek/action/rightIcon.png': icon('ph:caret-right-bold', { size: 32, color: silver }),
  'sorvek/sport/sharehwp.png': sportBadges[0],

  'sorvek/sport/start.png': start,
  'sorvek/sport/end.png': end,
  'sorvek/sport/bback.png': floating('ph:caret-left-bold'),
  'sorvek/sport/sorvek.png': community,
  'sorvek/sport/weixin.png': wechat,
  'sport-site/img/header.png': picture(690, 140, box(0, 0, 690, 140, { fill: 'night' }), ...lanes),
  'sport-site/img/play.png': play,
  'sport-site/img/top.png': arrow('up', green),
  'sport-site/img/bottom.png': arrow('down', red),
  ...Object.fromEntries(sportBadges.map((drawn, kind) => [`sport-site/img/run${kind}.png`, drawn])),
}
