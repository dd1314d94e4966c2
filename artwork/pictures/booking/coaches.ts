import { picture, type Recipe } from '../../kinds'
import { gold, grey, ink, red, white, type Ground } from '../../palette'
import { box, circle, symbol, text } from '../../parts'
import { person } from '../../people'

/** A framed sheet with a seal, such as hang behind a reception desk. */
const certificate = (title: string, line: string): Recipe =>
  picture(
    720,
    510,
    box(0, 0, 720, 510, { fill: 'cream' }),
    box(26, 26, 668, 458, { fill: white, radius: 6, lifted: true }),
    box(40, 40, 640, 430, { fill: 'cream', opacity: 0.6 }),
    symbol('ph:medal-duotone', { x: 360, y: 116, size: 84, color: gold }),
    text('证 书', 360, 214, { size: 44, color: ink, align: 'middle' }),
    text(title, 360, 282, { size: 34, color: red, align: 'middle' }),
    text(line, 360, 332, { size: 22, color: grey, bold: false, align: 'middle' }),
    circle(560, 400, 46, { fill: red, opacity: 0.85 }),
    symbol('ph:star-fill', { x: 560, y: 400, size: 52, color: white }),
  )

const honour = (title: string, year: string, ground: Ground): Recipe =>
  picture(
    720,
    510,
    box(0, 0, 720, 510, { fill: ground }),
    symbol('emoji:trophy', { x: 360, y: 190, size: 220, lifted: true }),
    text(title, 360, 376, { size: 44, color: white, align: 'middle' }),
    text(year, 360, 428, { size: 28, color: white, bold: false, align: 'middle' }),
  )

/** What a student has reached. */
const result = (seed: string, weeks: string, change: string, ground: Ground): Recipe =>
  picture(
    720,
    720,
    box(0, 0, 720, 720, { fill: ground }),
    person(seed, { x: 130, y: 60, size: 460 }),
    box(60, 500, 600, 160, { fill: white, radius: 32, lifted: true }),
    text(change, 360, 572, { size: 48, color: red, align: 'middle' }),
    text(weeks, 360, 624, { size: 28, color: grey, bold: false, align: 'middle' }),
  )

/** What coaches show of themselves on their homepages. */
export default {
  'world/certificates/fitness.png': certificate('健身教练职业资格', '四级 · 力量与体能训练'),
  'world/certificates/recovery.png': certificate('产后恢复训练指导', '专项课程 120 学时'),
  'world/certificates/yoga.png': certificate('瑜伽教师', '200 小时系统培训'),
  'world/certificates/running.png': certificate('跑步教练', '跑姿分析与赛事备战'),
  'world/certificates/boxing.png': certificate('拳击体能教练', '技术与体能双项考核'),
  'world/certificates/firstAid.png': certificate('急救员', '心肺复苏与自动除颤'),
  'world/honours/city.png': honour('城市人气教练', '2025 年度', 'sunset'),
  'world/honours/rating.png': honour('千节好评教练', '好评率 99%', 'red'),
  'world/cases/1.png': result('case-1', '12 周 · 每周 3 节私教', '体重 −8.6 公斤', 'peach'),
  'world/cases/2.png': result('case-2', '16 周 · 力量训练', '体脂率 −6.2%', 'sky'),
  'world/cases/3.png': result('case-3', '10 周 · 体态改善', '圆肩改善 90%', 'mint'),
  'world/cases/4.png': result('case-4', '20 周 · 备赛指导', '首马完赛 4:12', 'lilac'),
}
