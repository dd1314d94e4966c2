import { getGym, getRoom } from '../../../src/api/gym'
import { answer, page, refuse } from '../../answer'
import { metresTo } from '../../world/booking/coaches'
import { courseById } from '../../world/booking/courses'
import { gymById, gymsFor, roomsFor } from '../../world/booking/gyms'

answer(getGym, ({ query }) => {
  const found = gymsFor(query.cityCode, courseById(query.courseTypeId)).map((gym) => ({
    id: gym.id,
    name: gym.name,
    avatarUrl: gym.picture,
    distance: (metresTo(gym, query) ?? 0) / 1000,
    gymLatitude: gym.latitude,
    gymLongitude: gym.longitude,
  }))
  return page(
    found.sort((a, b) => a.distance - b.distance),
    query,
  )
})

answer(getRoom, ({ query }) => {
  const course = courseById(query.courseTypeId)
  const gym = gymById(query.gymId) ?? refuse('健身房不存在')
  const rooms = roomsFor(gym, course).map(({ id, name, price, pictures }) => ({
    id,
    name,
    courseName: course?.name ?? '',
    price: price.toFixed(2),
    imglist: pictures.join(','),
  }))
  return page(rooms, query)
})
