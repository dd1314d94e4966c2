const list = (title: string, lines: string[]) =>
  `<h3>${title}</h3><ol>${lines.map((line) => `<li>${line}</li>`).join('')}</ol>`

const beforeLesson = list('上课之前', [
  '课前1小时内避免大量进食，准备好饮用水和毛巾。',
  '如有伤病、孕期或近期手术，请提前告诉教练。',
  '开始上课时需要先完成健康筛查，请如实填写。',
])
const changes = list('改期与取消', [
  '距离上课30分钟以上可以取消预约，费用原路退回。',
  '教练未在8分钟内接单，预约会自动取消并全额退款。',
])

/** What a user reads after paying for a lesson, or with a training record; HTML. */
export const reminders: Record<string, string> = {
  // At the user's door
  1000:
    list('教练上门', [
      '请在约定时间前保持电话畅通，并告知门禁方式。',
      '请预留约2×2米的训练空间，移开易碰撞的物品。',
      '课程全程录音加密保存，保护您和教练的安全。',
    ]) +
    beforeLesson +
    changes,
  // Online
  1001:
    list('线上课程', [
      '请提前5分钟进入教室，检查摄像头、麦克风和网络。',
      '把手机横放在2米外，让教练看到您的全身。',
    ]) + beforeLesson,
  // At a gym, with a voucher
  1002:
    list('到店上课', [
      '入场时向前台出示订单中的券码，请按上课时间到店。',
      '请穿运动鞋，并自备锁具存放随身物品。',
    ]) +
    beforeLesson +
    changes,
  // With a free coach
  1003:
    list('自由教练', [
      '教练接单后会在聊天中与您商定时间和地点。',
      '请只在平台内付款，线下交易无法获得保障。',
    ]) +
    beforeLesson +
    list('改期与取消', ['改期请直接与教练商量；开始上课前都可以取消预约，费用原路退回。']),
  // A package
  1004: list('您的课包', [
    '课包已生效，请在聊天中与教练约定每节课的时间。',
    '剩余课时可以在“我的-私课”中查看。',
  ]),
  // With a training record
  1011: '<p>训练记录由教练根据课堂表现填写，仅供参考。如有不适，请停止训练并及时就医。</p>',
}
