import { get, post } from './endpoint'
import type { PageQuery, PageResult } from './model'
import type { ResourceLabel } from './trainingCourse'

/** Books a lesson at the user's door. */
export const coursecreateOrderInfo = post('/qen-coach/api/door-lessons/createOrderInfo')

/** The labels of one kind, such as the equipment for a lesson at the user's door. */
export const resourceLabelList = get<
  { tagType: string } & Partial<PageQuery>,
  PageResult<ResourceLabel>
>('/qen-basic-resource/sys/resourceLabel/list')
