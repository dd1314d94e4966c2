import { diarySave, type NewPost } from '../../../src/api/community'
import type { SportPost } from '../../../src/api/sport'
import { answer, refuse } from '../../answer'
import { isStored } from '../../storage'
import { publish } from '../../world/community/posts'
import { postViewOf } from '../../world/sport/views'
import { ownWorkout } from '../../world/sport/workouts'

const isVideo = (address: string) => /\.(mp4|mov|webm)$/.test(address)

/** A workout's summary names its place in other words than the editors do. */
const placeIn = (body: NewPost | SportPost) =>
  'cityCode' in body
    ? { cityCode: body.cityCode, cityName: body.cityName, address: body.publisherAddress }
    : { cityCode: body.adcode ?? '', cityName: body.city ?? '', address: body.address ?? '' }

answer(diarySave, ({ body, user }) => {
  const { category, content } = body
  // A workout goes out without its map when no picture of it could be made.
  const list = category === 2 ? body.list.filter(Boolean) : body.list
  const recordId = 'recordId' in body ? body.recordId : undefined
  const place = placeIn(body)
  if ((category !== 2 || recordId) && !user.isRealName) refuse('请先完成实名认证')
  if (!/^(\d{6})?$/.test(place.cityCode)) refuse('位置无效，请重新选择')
  if (category === 1) {
    if (list.length !== 1 || !isStored(list[0]) || !isVideo(list[0])) refuse('视频无效，请重新上传')
  } else if (list.length > 9 || !list.every(isStored) || list.some(isVideo)) {
    refuse('图片无效，请重新上传')
  }
  const workout = recordId ? postViewOf(ownWorkout(user.id, recordId)) : undefined
  const media = category === 2 ? { map: list[0], workout } : { list }
  publish(user.id, { category, content, ...place, ...media })
})
