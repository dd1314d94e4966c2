export type Helping = [name: string, quantity: number, units?: string]

/** Breakfast, lunch, dinner and what comes in between. Without a unit an amount is in grams. */
export type Menu = [Helping[], Helping[], Helping[], Helping[]]

/** "米饭 1碗, 鸡胸肉 120": one text a meal. */
const menu = (...meals: [string, string, string, string]) =>
  meals.map((meal) =>
    [...meal.matchAll(/([^\s,]+) (\d+)([^\s,]+)?/g)].map(([, name, quantity, units]): Helping => [
      name,
      Number(quantity),
      units,
    ]),
  ) as Menu

/** What the demo user ate, from today backwards, week after week. */
export const eatenMenus = [
  menu(
    '全麦面包 2片, 水煮蛋 1个, 纯牛奶 1盒',
    '糙米饭 1碗, 鸡胸肉 120, 西兰花 1份',
    '小米粥 1碗, 清蒸鲈鱼 180, 清炒时蔬 1份',
    '苹果 1个',
  ),
  menu(
    '豆浆 1杯, 鲜肉包 2个',
    '米饭 1碗, 宫保鸡丁 1份, 紫菜蛋花汤 1碗',
    '玉米 1根, 白灼虾 10只, 蔬菜沙拉 1份',
    '无糖酸奶 1杯',
  ),
  menu(
    '燕麦片 1份, 纯牛奶 1盒, 蓝莓 60',
    '牛肉面 1碗, 黄瓜 1根',
    '米饭 1碗, 番茄炒蛋 1份, 豆腐 150',
    '香蕉 1根',
  ),
  menu('杂粮煎饼 1个, 豆浆 1杯', '轻食便当 1盒, 拿铁 1杯', '猪肉水饺 12个', ''),
  menu(
    '小米粥 1碗, 煎蛋 1个, 馒头 1个',
    '米饭 1碗, 青椒肉丝 1份',
    '烤红薯 1个, 牛排 1块, 西兰花 1份',
    '猕猴桃 2个',
  ),
  menu('鸡肉三明治 1个, 美式咖啡 1杯', '麻辣香锅 1份, 米饭 1小碗', '寿司 8个', '珍珠奶茶 1杯'),
  menu(
    '八宝粥 1碗, 水煮蛋 2个',
    '米饭 1碗, 土豆炖牛肉 1碗',
    '三文鱼 1块, 糙米饭 1碗, 小白菜 1份',
    '巴旦木 1把',
  ),
]

/** What coaches advise. */
export const advisedMenus = {
  减脂餐: menu(
    '燕麦片 1份, 脱脂牛奶 1盒, 水煮蛋 2个',
    '糙米饭 1碗, 鸡胸肉 1块, 清炒时蔬 1份',
    '烤红薯 1个, 白灼虾 1盘, 蔬菜沙拉 1份',
    '蓝莓 1盒, 巴旦木 1把',
  ),
  均衡餐: menu(
    '全麦面包 2片, 煎蛋 1个, 豆浆 1杯',
    '米饭 1碗, 土豆炖牛肉 1碗, 西兰花 1份',
    '玉米 1根, 三文鱼 1块, 番茄炒蛋 1份',
    '无糖酸奶 1杯, 苹果 1个',
  ),
  增肌餐: menu(
    '全麦面包 3片, 水煮蛋 3个, 纯牛奶 1盒',
    '米饭 2碗, 牛排 1块, 西兰花 1份',
    '糙米饭 1碗, 鸡胸肉 200, 麻婆豆腐 1份',
    '香蕉 2根',
  ),
}
