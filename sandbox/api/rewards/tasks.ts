import { onStep } from '../../world/orders/orders'
import { reportTask } from '../../world/rewards/reports'

onStep('finish', ({ userId }) => reportTask(userId, 'lesson'))
