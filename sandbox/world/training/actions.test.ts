import { beforeEach, expect, it } from 'vitest'
import { drills } from '../../../artwork/clips/drills'
import { demoUser } from '../account/accounts'
import { actionsCollectedBy, collect, dropCollections } from '../mine/collections'
import { resetWorld } from '../state'
import { actionOf, actions, actionsFor, addOwnAction, bodyParts, ownActionsOf } from './actions'

beforeEach(resetWorld)

// Artwork answers an unknown name with any movement.
it('has a drawn movement for every action', () => {
  expect(actions.map(({ movement }) => movement).sort()).toEqual(Object.keys(drills).sort())
})

it.each(['居家', '健身房'] as const)('leaves no body part empty under %s', (place) => {
  expect(bodyParts.filter(({ id }) => !actionsFor(id, place).length)).toEqual([])
})

it('keeps own actions to their maker, and refuses blank, long and repeated names', () => {
  addOwnAction('other', ' 跳绳 ')
  expect(ownActionsOf('other').map(({ name }) => name)).toEqual(['跳绳'])
  for (const name of [' ', '一二三四五六七八九十一', '跳绳'])
    expect(() => addOwnAction('other', name)).toThrow()
})

it('drops no collection when one of them is somebody else’s', () => {
  collect('other', actionOf('plank').id)
  const ids = [actionsCollectedBy('other')[0].id, actionsCollectedBy(demoUser.id)[0].id]
  expect(() => dropCollections('other', ids)).toThrow('收藏不存在')
  expect(actionsCollectedBy('other')).toHaveLength(1)
})
