import { service } from '../../../src/api/common'
import { answer } from '../../answer'

answer(service, () => ({ url: '/h5/service/index.html' }))
