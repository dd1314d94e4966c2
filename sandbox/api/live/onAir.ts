import { getLiveStreamingApi } from '../../../src/api/community'
import { answer } from '../../answer'

answer(getLiveStreamingApi, () => 0)
