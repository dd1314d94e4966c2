import { postCategory } from '../../../src/api/community'
import { beforeEach, expect, it } from 'vitest'
import { seenBy } from '../../../src/api/model'
import { reset } from '../../control'
import { userWith } from '../account/accounts'
import { personNamed } from './people'
import { publish } from './posts'
import { homeVideos, squareVideos } from './videos'

beforeEach(reset)

it('leaves out of both lists what is no video, and what the viewer may not see', () => {
  const [viewer, stranger] = [userWith().id, personNamed('柠檬气泡水').id]
  const [shown, , , , first] = [
    publish(stranger, { category: postCategory.video }),
    publish(stranger, { category: postCategory.video, visibility: seenBy.followers }),
    publish(stranger, { category: postCategory.video, visibility: seenBy.author }),
    publish(stranger, { category: postCategory.pictures }),
    publish(stranger, { category: postCategory.video }),
    publish(stranger, { category: postCategory.video }),
  ]
  expect(squareVideos(viewer, first.id).slice(0, 2)).toEqual([first, shown])
  expect(homeVideos(viewer, stranger, first.id).slice(0, 2)).toEqual([first, shown])
})
