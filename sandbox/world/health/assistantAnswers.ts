/** No language model stands behind the assistant: it knows these answers, and says so. */
import type { ResourceLabel } from '../../../src/api/trainingCourse'

/** The first topic whose words a question holds answers it, so warnings stand first. */
const topics: { words: RegExp; quick?: string; lines: string[] }[] = [
  {
    words: /胸闷|胸痛|头晕|心悸|受伤|扭伤|膝盖|骨折/,
    lines: [
      '请先停止运动。',
      '出现胸闷、胸痛、头晕或心悸时，请立即就医，必要时拨打 120。关节疼痛、肿胀或无法受力，也请让医生检查后再恢复训练。',
    ],
  },
  {
    words: /酸|疼|痛|恢复|拉伸/,
    quick: '练完肌肉酸痛怎么办？',
    lines: [
      '训练后一两天的酸痛很常见，通常三到五天会自行缓解：',
      '1. 散步或轻松骑行 20 分钟，比完全不动更舒服。\n2. 轻柔拉伸，每个部位 30 秒。\n3. 睡足 7 小时，同一肌群隔两天再练。',
      '如果是刺痛、关节痛，或尿液颜色明显变深，请及时就医。',
    ],
  },
  {
    words: /吃|饮食|蛋白|餐/,
    quick: '运动前后应该怎么吃？',
    lines: [
      '记住“练前补碳水，练后加蛋白”：',
      '1. 练前 1 到 2 小时：一根香蕉或两片全麦面包。\n2. 运动中：每 15 分钟喝几口水。\n3. 练后 2 小时内：一份主食，加上鸡蛋、牛奶或瘦肉。',
      '在饮食打卡里记下三餐，就能看到今天还可以吃多少。',
    ],
  },
  {
    words: /减脂|减肥|瘦|体重|体脂/,
    quick: '想减脂，该从哪里开始？',
    lines: [
      '减脂靠的是温和、能坚持的热量缺口：',
      '1. 每天少吃 300 到 500 千卡，先从含糖饮料和夜宵减起。\n2. 每周 150 分钟有氧，再加两次力量训练。\n3. 每餐都有蛋白质和蔬菜，更耐饿。',
      '每周减 0.5 公斤左右就很好，慢一点更不容易反弹。',
    ],
  },
  {
    words: /跑|配速|公里/,
    quick: '新手怎样跑完 5 公里？',
    lines: [
      '从跑走结合开始，每周三次，大约八周：',
      '1. 第 1、2 周：跑 1 分钟，走 2 分钟，做 8 组。\n2. 第 3 到 5 周：跑 5 分钟，走 1 分钟，做 5 组。\n3. 第 6 到 8 周：连续慢跑 20 分钟，逐步加到 35 分钟。',
      '速度以能边跑边说话为准，跑前记得热身。',
    ],
  },
  {
    words: /增肌|力量|肌肉|在家|居家/,
    quick: '在家没有器械怎么练？',
    lines: [
      '一张垫子就够了。下面四个动作做三轮，轮间休息一分钟：',
      '1. 深蹲 15 次\n2. 俯卧撑 10 次，可以跪姿\n3. 臀桥 15 次\n4. 平板支撑 30 秒',
      '隔天练一次，觉得轻松了就增加次数。',
    ],
  },
]

const otherwise = ['这个问题我还答不上来。你可以问我减脂、跑步、居家训练、运动饮食或练后恢复。']
const admission = '（这是预设的示例回答，并非 AI 生成，也不能代替医生的建议。）'

export const quickQuestions = topics
  .flatMap(({ quick }) => quick ?? [])
  .reverse()
  .map((tagName, index): ResourceLabel => ({ id: `quick-${index + 1}`, tagName }))

export const cannedAnswer = (question: string) =>
  [...(topics.find(({ words }) => words.test(question))?.lines ?? otherwise), admission].join(
    '\n\n',
  )
