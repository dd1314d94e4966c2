import type { CourseGroup, CourseItem, TrainingCourseForm } from '../../../src/api/trainingCourse'
import { refuse } from '../../answer'
import { isStored } from '../../storage'
import { pieceWith } from '../sport/music'
import { actionWith, ownActionsOf } from './actions'
import { libraryItem } from './courseSeeds'
import { levels, types } from './labels'

const within = (what: string, value: number, least: number, most: number) =>
  Number.isInteger(value) && value >= least && value <= most ? value : refuse(`${what}超出范围`)

const shortText = (what: string, text: string, most: number) =>
  text.length <= most ? text.trim() : refuse(`${what}最多${most}个字`)

function ownItem(userId: string, actionId: string) {
  const own = ownActionsOf(userId).find(({ id }) => id === actionId) ?? refuse('自建动作不存在')
  return { actionId, name: own.name, imgs: '', selfBuild: true }
}

/** Names, pictures and clips are the library's, whatever was sent. */
function itemIn(userId: string, item: CourseItem): CourseItem {
  const { actionId, selfBuild, countUnit, actionCount, weights } = item
  return {
    ...(selfBuild ? ownItem(userId, actionId) : libraryItem(actionWith(actionId))),
    countUnit,
    actionCount:
      countUnit === '计时'
        ? within('动作时间', actionCount, 10, 3599)
        : within('动作次数', actionCount, 5, 100),
    weights: weights == null ? undefined : within('负重', weights, 0, 10),
  }
}

function groupIn(userId: string, group: CourseGroup): CourseGroup {
  const { name = '', loopCount, restDuration, items } = group
  if (!items.length) refuse('组中动作不可为空')
  return {
    groupName: shortText('组名', name, 16),
    loopCount: within('循环次数', loopCount, 1, 100),
    restDuration: restDuration ? within('休息时间', restDuration, 10, 3599) : undefined,
    items: items.map((item) => itemIn(userId, item)),
  }
}

/** What a user wrote of a course, checked. `keptCover` is the cover that it has so far. */
export function contentOf(userId: string, form: TrainingCourseForm, keptCover = '') {
  const { coverUrl, actionLevel, actionType, music } = form
  if (coverUrl && coverUrl !== keptCover && !isStored(coverUrl)) refuse('封面无效，请重新上传')
  const typeIds = new Set(actionType.split(',').filter(Boolean))
  const label = (known: typeof levels, wanted: string) =>
    known.find(({ id }) => id === wanted) ?? refuse('课程级别或分类不存在')
  return {
    name: shortText('课程名称', form.name, 16) || refuse('请输入课程名称'),
    shortName: shortText('简易名称', form.shortName, 16) || refuse('请输入简易名称'),
    coverUrl,
    about: shortText('课程简介', form.about, 200),
    level: actionLevel ? label(levels, actionLevel) : undefined,
    types: [...typeIds].map((id) => label(types, id)),
    music: music ? pieceWith(music) : undefined,
    groups: form.group.map((group) => groupIn(userId, group)),
    isPublished: form.status === 1,
  }
}
