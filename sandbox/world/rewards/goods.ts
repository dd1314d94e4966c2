/** What the energy store sells. */
import type { GoodsRule, GoodsSpec } from '../../../src/api/energyStore'
import { refuse } from '../../answer'

const colourNames = {
  red: '活力红',
  orange: '落日橙',
  green: '薄荷绿',
  blue: '晴空蓝',
  purple: '香芋紫',
  pink: '樱花粉',
  black: '曜石黑',
}
type Colour = keyof typeof colourNames

interface Entry {
  name: string
  info: string
  /** In energy. */
  price: number
  /** The first one is the one in the shop window. */
  colours: Colour[]
  /** What can be chosen besides the colour. */
  choices?: Record<string, string[]>
  material: string
  /** Left and gone, before the orders of this world. */
  stock: number
  sold: number
}

/** By the name of its drawing. */
const table = {
  bottle: {
    name: '轻量运动水杯',
    info: '单手一键开盖，倒置不漏水',
    price: 1280,
    colours: ['red', 'green', 'blue'],
    choices: { 容量: ['550ml', '750ml'] },
    material: '食品级共聚酯，不含双酚A',
    stock: 320,
    sold: 2861,
  },
  mat: {
    name: '加厚防滑瑜伽垫 附赠绑带与收纳网包',
    info: '双面防滑，跳操也不扰邻',
    price: 3600,
    colours: ['purple', 'pink', 'green'],
    choices: { 厚度: ['6mm', '8mm', '10mm'] },
    material: 'TPE，183 × 68 cm',
    stock: 86,
    sold: 1204,
  },
  kettlebell: {
    name: '浸塑家用壶铃',
    info: '一只壶铃，练遍全身',
    price: 4200,
    colours: ['orange', 'black', 'pink'],
    choices: { 重量: ['4kg', '6kg', '8kg'] },
    material: '一体铸铁，环保浸塑',
    stock: 54,
    sold: 637,
  },
  earphones: {
    name: '真无线运动耳机',
    info: '狂甩不掉，32 小时续航',
    price: 19800,
    colours: ['blue', 'black'],
    material: 'IPX5 防汗机身，硅胶耳帽',
    stock: 12,
    sold: 188,
  },
  rope: {
    name: '轴承竞速跳绳',
    info: '顺滑不绕绳，长度随心调',
    price: 800,
    colours: ['green', 'red', 'purple'],
    material: '钢丝绳芯，防滑手柄',
    stock: 500,
    sold: 4315,
  },
  shirt: {
    name: '速干训练T恤',
    info: '轻薄透气，汗湿也不贴身',
    price: 2980,
    colours: ['black', 'red', 'blue'],
    choices: { 尺码: ['S', 'M', 'L', 'XL', 'XXL'] },
    material: '92% 聚酯纤维，8% 氨纶',
    stock: 140,
    sold: 972,
  },
  dumbbells: {
    name: '彩色六角哑铃 一对装',
    info: '放得稳、握得牢，居家塑形首选',
    price: 2600,
    colours: ['pink', 'blue', 'green'],
    choices: { 重量: ['1kg × 2', '2kg × 2', '3kg × 2'] },
    material: '实心铸铁，磨砂包胶',
    stock: 75,
    sold: 1533,
  },
  towel: {
    name: '冷感运动毛巾',
    info: '浸水一甩，即刻清凉',
    price: 500,
    colours: ['blue', 'orange', 'green'],
    material: '冷感纤维，30 × 100 cm',
    stock: 800,
    sold: 6120,
  },
  bag: {
    name: '干湿分离健身包',
    info: '独立鞋仓，下班直奔健身房',
    price: 5200,
    colours: ['red', 'black', 'purple'],
    material: '防泼水牛津布，28 L',
    stock: 40,
    sold: 426,
  },
  socks: {
    name: '毛巾底跑步袜',
    info: '足弓支撑，长跑不磨脚',
    price: 300,
    colours: ['orange', 'blue', 'black'],
    choices: { 尺码: ['35-39', '40-44'] },
    material: '精梳棉，加厚毛圈袜底',
    stock: 900,
    sold: 7408,
  },
  cap: {
    name: '轻薄遮阳跑步帽',
    info: '仅重 48 克，跑多远都忘了它',
    price: 1500,
    colours: ['green', 'black', 'pink'],
    material: 'UPF50+ 速干面料',
    stock: 110,
    sold: 845,
  },
  roller: {
    name: '肌肉放松泡沫轴',
    info: '练后滚一滚，明天不酸痛',
    price: 1880,
    colours: ['purple'],
    material: '高密度 EVA，45 × 14 cm',
    stock: 3,
    sold: 1097,
  },
  watch: {
    name: '心率运动手表 周年限定款',
    info: '本期已兑完，补货后第一时间上架',
    price: 36800,
    colours: ['orange', 'black'],
    material: '铝合金表壳，氟橡胶表带',
    stock: 0,
    sold: 100,
  },
} satisfies Record<string, Entry>

export type GoodsKey = keyof typeof table

export interface Goods extends Entry {
  id: string
  key: GoodsKey
}

export const catalogue: Goods[] = Object.entries(table).map(([key, entry], index) => ({
  ...entry,
  key: key as GoodsKey,
  id: `17480265310000${String(index + 1).padStart(5, '0')}`,
}))

export const goodsOf = (key: GoodsKey) => catalogue.find((goods) => goods.key === key)!

export const goodsById = (id: string) =>
  catalogue.find((goods) => goods.id === id) ?? refuse('商品不存在或已下架')

/** One colour is no choice. */
export const rulesOf = ({ colours, choices }: Goods): GoodsRule[] =>
  Object.entries({
    ...(colours.length > 1 && { 颜色: colours.map((colour) => colourNames[colour]) }),
    ...choices,
  }).map(([ruleName, list]) => ({ ruleName, list }))

export const firstSpecs = (goods: Goods): GoodsSpec[] =>
  rulesOf(goods).map(({ ruleName, list }) => ({ ruleName, ruleValue: list[0] }))

export const pictureOf = ({ key }: Goods, view: string) => `/files/world/goods/${key}-${view}.jpg`

/** In the colour that was chosen. */
export const pictureAs = (goods: Goods, specs: GoodsSpec[] = []) =>
  pictureOf(
    goods,
    goods.colours.find((colour) => specs.some((spec) => spec.ruleValue === colourNames[colour])) ??
      goods.colours[0],
  )
