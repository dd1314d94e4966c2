import { release } from '../../world/shell/updates'
import { choice } from '../../controls'

const news = `1. 可按周预约同一位上门私教
2. 跑步轨迹更准，不再漂移
3. 修复了一些已知问题`

/** A newer version is out. */
export const newVersion = ({
  name = '3.9.0',
  isForced = false,
  isAnnounced = true,
  feature = news,
} = {}) => release({ name, feature, updating: isForced ? 1 : 0, popUp: isAnnounced ? 1 : 0 })

export const controls = [
  choice('发布新版本', { 可选更新: false, 强制更新: true }, (_, isForced) =>
    newVersion({ isForced }),
  ),
]
