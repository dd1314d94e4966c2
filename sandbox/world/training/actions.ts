import type { ActionCard, ActionDetail, OwnAction } from '../../../src/api/action'
import { male, type Sex } from '../../../src/api/model'
import { refuse } from '../../answer'
import { demoUser, type Account } from '../account/accounts'
import { newId, seeded } from '../state'
import { bodyPartNames, equipment, type Entry, type Place } from './library/entry'
import { lowerBody } from './library/lowerBody'
import { upperBody } from './library/upperBody'
import { wholeBody } from './library/wholeBody'

const entries = { ...upperBody, ...lowerBody, ...wholeBody }

export type Movement = keyof typeof entries

export interface Action extends Entry {
  id: string
  movement: Movement
  places: Place[]
  picture: string
  video: string
}

const numbered = (start: string, index: number) => start + String(index + 1).padStart(3, '0')

function demonstration(movement: string, places: Place[], sex: Sex) {
  const seed = `${movement}-${sex === male ? 'm' : 'f'}-${places.includes('居家') ? 'home' : 'gym'}`
  return { picture: `/files/world/actions/${seed}.jpg`, video: `/files/world/actions/${seed}.mp4` }
}

/** As a man demonstrates them. */
export const actions = Object.entries<Entry>(entries).map(([movement, entry], index): Action => {
  const places: Place[] = equipment[entry.gear].places
  return {
    ...entry,
    id: numbered('1930150000000000', index),
    movement: movement as Movement,
    places,
    ...demonstration(movement, places, male),
  }
})

/** Demonstrated by a man or a woman, as the user has chosen in the settings. */
export const shownTo = ({ trainSex }: Pick<Account, 'trainSex'>, action: Action): Action => ({
  ...action,
  ...demonstration(action.movement, action.places, trainSex),
})

export const actionById = (id: string) => actions.find((action) => action.id === id)
export const actionWith = (id: string) => actionById(id) ?? refuse('动作不存在或已下架', 404)
/** For seeds: `actionOf('squat')`. */
export const actionOf = (movement: Movement) =>
  actions.find((action) => action.movement === movement)!

const everyPart = '全部'
export const bodyParts = [everyPart, ...bodyPartNames].map((tagName, index) => ({
  id: numbered('1930140000000000', index),
  tagName,
}))

/** Without a place: wherever it is done. */
export function actionsFor(partId: string, place: Place | '') {
  const { tagName } = bodyParts.find(({ id }) => id === partId) ?? refuse('训练部位不存在')
  return actions.filter(
    ({ part, places }) => [everyPart, part].includes(tagName) && (!place || places.includes(place)),
  )
}

/** Those whose name holds the word, then those that it finds by body part or equipment. */
export function actionsFoundBy(text: string) {
  const word = text.trim()
  if (!word) return []
  const byName = actions.filter(({ name }) => name.includes(word))
  const byKind = actions.filter(({ part, gear }) => part.includes(word) || gear.includes(word))
  return [...new Set([...byName, ...byKind])]
}

export const actionCard = (action: Action): ActionCard => ({
  id: action.id,
  name: action.name,
  titlePicFile: action.picture,
  manTitlePicFile: demonstration(action.movement, action.places, male).picture,
  apparName: action.gear,
  tagName: action.part,
})

const recording = (...sentences: string[]) =>
  `/files/world/speech/${encodeURIComponent(sentences.join('。'))}.mp3`

export function actionDetail(action: Action): ActionDetail {
  const { name, steps, breath, feeling, mistake, gear, picture, video, isHeld } = action
  const poses = isHeld
    ? { 保持姿势: picture }
    : { 起始姿势: picture.replace('.jpg', '@0.jpg'), 动作要点: picture }
  const sections = {
    步骤: steps.map((step, index) => `${index + 1}. ${step}`),
    呼吸: [breath, '用鼻子吸气、嘴巴呼气，呼吸跟不上时就放慢动作'],
    动作感觉: [feeling, '肌肉酸胀是正常的；如果关节刺痛或感到头晕，请立即停止'],
    器械: equipment[gear].advice,
    细节图式: [
      ...Object.entries(poses).flatMap(([pose, src]) => [pose, `<img src="${src}" alt="${pose}">`]),
      `常见错误：${mistake}`,
      '第一次练习时，可以对着镜子或录下视频，与示范逐一对照',
    ],
  }
  return {
    ...actionCard(action),
    video,
    explainAudio: [recording(name, ...steps), recording(breath, feeling)].join(','),
    detail: Object.entries(sections).map(([title, lines]) => ({
      title,
      content: lines.join('\n'),
    })),
  }
}

/** The actions that are new, and who has been told so. */
const news = seeded(() => ({ actions: actions.slice(-3), told: new Set<string>() }))

/** Everybody is told once. */
export function newsFor(userId: string) {
  const { actions: added, told } = news()
  const pop = !told.has(userId)
  told.add(userId)
  const names = added.map(({ name }) => name).join('、')
  return { pop, sum: added.length, content: `${names}已上线，跟着示范练起来吧` }
}

/** The last so many of the library are announced as new. */
export const announceActions = (count: number) =>
  void Object.assign(news(), { actions: actions.slice(-count), told: new Set() })

const ownActions = seeded(() =>
  ['靠墙静蹲', '跳绳'].map((name) => ({ id: newId(), name, userId: demoUser.id })),
)

/** What a user thought up, the latest first. */
export const ownActionsOf = (userId: string): OwnAction[] =>
  ownActions()
    .filter((action) => action.userId === userId)
    .map(({ id, name }) => ({ id, name }))

export function addOwnAction(userId: string, text: string) {
  const name = text.trim() || refuse('请输入动作名称')
  if (name.length > 10) refuse('动作名称最多10个字')
  if (ownActionsOf(userId).some((action) => action.name === name)) refuse('已经创建过这个动作了')
  ownActions().unshift({ id: newId(), name, userId })
}
