/** The fitness profile's answers that come with an explanation. */

export const experienceHints: Record<string, string> = {
  零基础: '几乎不运动',
  初学者: '有少量运动经历',
  中级: '有规律运动习惯',
  '进阶/运动员': '有特定项目训练经验',
}

export const activityHints: Record<string, string> = {
  久坐: '办公室工作',
  轻度活动: '经常走动/站立',
  中度活动: '体力工作者/规律有氧',
}
