import { male } from '@/api/model'
import type { BodyRecord } from '@/api/order'

export type Shown = Partial<BodyRecord>

interface Row {
  label: string
  text: (record: Shown) => string
  /** The coach must fill it in. */
  required?: true
  /** Stands where the text is empty. */
  placeholder?: string
}

export interface Section {
  title: string
  rows: Row[]
  hasHelp?: true
}

/** Several fields stand side by side. What wasn't measured is absent, empty or 0. */
const measured = (label: string, ...fields: (keyof BodyRecord)[]): Row => ({
  label,
  text: (record) =>
    fields.map((field) => (Number(record[field] ?? 0) === 0 ? '-' : record[field])).join(' / '),
})

const sexName = ({ sex }: Shown) => (sex ? (sex === male ? '男' : '女') : '')

export const tabs: { name: string; sections: Section[] }[] = [
  {
    name: '基础信息',
    sections: [
      {
        title: '基本信息',
        rows: [
          { label: '生日', text: ({ birthday }) => birthday ?? '', placeholder: '请选择生日' },
          { label: '性别', text: sexName, placeholder: '请选择性别' },
        ],
      },
      {
        title: '身体成分',
        rows: [
          { ...measured('身高（CM）', 'height'), required: true },
          { ...measured('体重（KG）', 'weight'), required: true },
          measured('血压（BP）', 'bloodPressureHeigh', 'bloodPressureLow'),
          measured('静态心率（SHR）', 'restHeartRate'),
          measured('身体质量指数（BMI）', 'bodyMassIndex'),
          measured('骨骼肌重量（SMW）', 'skeletalMuscleWeight'),
          measured('体脂百分比（%）', 'percentageBodyFate'),
          measured('腰臀比例（%）', 'waistHipRate'),
          measured('基础代谢（BMB）', 'basicMentabolism'),
        ],
      },
    ],
  },
  {
    name: '其他信息',
    sections: [
      {
        title: '身体围度',
        hasHelp: true,
        rows: [
          measured('胸围（CM）', 'bustSize'),
          measured('腰围（CM）', 'waistline'),
          measured('臀围（CM）', 'hipline'),
          measured('左上臂（CM）', 'leftUpperArm'),
          measured('右上臂（CM）', 'rightUpperArm'),
          measured('左大腿（CM）', 'leftThigh'),
          measured('右大腿（CM）', 'rightThigh'),
          measured('左小腿（CM）', 'leftLeg'),
          measured('右小腿（CM）', 'rightLeg'),
        ],
      },
      {
        title: '运动表现',
        rows: [
          measured('一分钟深蹲（次数）', 'squatPerMinute'),
          measured('一分钟俯卧撑（次数）', 'pushUpPerMinute'),
          measured('一分钟卷腹（次数）', 'crunchPerMinute'),
        ],
      },
    ],
  },
]

export const girthHelp = [
  '1、胸围：自然站立 从腋下经过背部至前胸凸起点量取 一周',
  '2、腰围：自然站立 身体放松 肚脐向上一厘米量取一 周',
  '3、臀围：自然站立 臀部最翘处量取一周',
  '4、上臂：双臂自然放松 肩关节和肘关节中间量取一 周',
  '5、大腿围度：双脚分开 自然站立 大腿根向下五厘米 位置量取一周',
  '6、小腿维度：双脚分开 自然站立小腿最粗的地方量 取一周',
]
