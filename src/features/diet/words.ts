export const alreadyChosen = '您已经选择过该食物！'

export const noAdvice =
  '*食谱内容仅供参考，不构成医学及健康上的专业意见，对于膳食摄入具体标准请您咨询专业医师。'
