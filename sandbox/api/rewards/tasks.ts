import { onStep } from '../../world/orders/orders'
import { reportTask } from '../../world/rewards/tasks'

onStep('finish', ({ userId }) => reportTask(userId, 'lesson'))
