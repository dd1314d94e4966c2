import { locationSubmit } from '../../../src/api/pairLink'
import { answer } from '../../answer'

answer(locationSubmit, () => undefined)
