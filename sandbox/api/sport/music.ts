import { getMusicList, setMusicUseNum } from '../../../src/api/sport'
import { answer, page } from '../../answer'
import { pieces, pieceWith } from '../../world/sport/music'

answer(getMusicList, ({ query }) => page(pieces, query))

/** Nothing shows how often a piece was used, so nothing counts it. */
answer(setMusicUseNum, ({ query }) => void pieceWith(query.id))
