import { updateCover } from '../../../src/api/mine'
import { answer } from '../../answer'
import { setCover } from '../../world/mine/homepage'

answer(updateCover, ({ query, user }) => setCover(user, query.cover))
