import { links } from '../../links'

export const controls = [
  links({
    搜索体脂秤: 'subPackages/login/searchDevice',
    体脂秤已配对: 'subPackages/login/successfully',
    未找到体脂秤: 'subPackages/login/error',
    身体评估示例: 'subPackages/mine/body',
    'BMI 指数': 'subPackages/mine/bmi',
    智能助手: 'subPackages/AI/index',
  }),
]
