import { reactive, ref } from 'vue'
import { addCourse, getCourseInfo, updCourse, type TrainingCourseForm } from '@/api/trainingCourse'
import { onAppEvent } from '@/common/events'
import { countRecords } from '@/common/records'
import { useNoted } from '@/composables/useNoted'
import { useReply } from '@/composables/useReply'
import { partsOf } from '@/features/training/courses/display'
import { ownCourses } from '@/features/training/courses/ownCourses'
import { onShow } from '@/host/pages'
import { getStored } from '@/host/storage'
import { groupTitle } from './rows'

type Form = Omit<TrainingCourseForm, 'actionType'> & { actionType: string[] }

/** The course under construction: a new one, or the one with the id. */
export function useCourseForm(id?: string) {
  const form = reactive<Form>({
    name: '',
    shortName: '',
    coverUrl: '',
    about: '',
    actionLevel: '',
    actionType: [],
    group: [],
    status: 0,
  })
  const musicTitle = ref<string>()

  const isReady = ref(!id)
  const { reply, failed, ask } = useReply(() => getCourseInfo({ params: { id: id ?? '' } }))

  async function load() {
    await ask()
    const course = reply.value
    if (!course) return
    Object.assign(form, course, {
      actionType: partsOf(course.actionType),
      actionTypeNames: partsOf(course.actionTypeNames),
    })
    musicTitle.value = course.musicName
    isReady.value = true
  }
  if (id) void load()

  /** An edited course keeps its own music until another is chosen during this visit. */
  let takesStoredMusic = !id
  onAppEvent('addMUseic', () => (takesStoredMusic = true))
  onShow(() => {
    if (!takesStoredMusic) return
    const choice = getStored('SportsMusic') || undefined
    form.music = choice?.musicId
    musicTitle.value = choice?.type
  })

  const count = () => countRecords(ownCourses)
  const sendNoted = useNoted(count, () => !id)

  async function send(status: Form['status']) {
    const group = form.group.map((one, index) => ({ ...one, name: groupTitle(index) }))
    const body = { ...form, status, group, actionType: form.actionType.join(',') }
    if (id) return updCourse({ ...body, id })
    return sendNoted((before) =>
      addCourse(body, { whatBecame: async () => (await count()) > before }),
    )
  }

  return { form, musicTitle, isReady, failed, load, send }
}
