import { computed, ref, shallowRef } from 'vue'
import { getCourse, type GrabCourse, type PublishedKind } from '@/api/order'
import { tellFailure } from '@/composables/useSubmit'
import { showBusy } from '@/host/busy'
import { ignoreFailure } from '@/host/failure'
import { usePage } from '@/host/pages'

/** What the coaches of a city give, and the course that the user wants of them. */
export function useGrabCourses(courseType: PublishedKind) {
  const classList = shallowRef<GrabCourse[]>([])
  /** Whose courses these are. It changes with the list, so an order never mixes two cities. */
  const cityCode = ref('')
  const classShow = ref(false)
  const courseId = ref('')
  const course = computed(() => classList.value.find(({ id }) => id === courseId.value))
  const { isInSight } = usePage()
  let asked = 0
  let shown = 0
  /** The user waits for the sheet. It opens once, and not over another page. */
  let isAwaited = false

  async function getCourseMethods(city: string, { open = true } = {}) {
    const question = ++asked
    const isKnown = city === cityCode.value
    // Known courses show at once, and are renewed behind the sheet.
    if (open && isKnown) classShow.value = isInSight()
    const waits = open && !isKnown
    isAwaited ||= waits
    const reply = getCourse({ params: { courseType, cityCode: city } }).finally(
      waits ? showBusy() : undefined,
    )
    const found = await (waits ? reply.catch(tellFailure) : reply.catch(ignoreFailure))
    if (isAwaited && found) classShow.value = isInSight()
    if (waits || found) isAwaited = false
    if (!found) return
    if (question < shown) return
    shown = question
    classList.value = found
    cityCode.value = city
    if (!course.value) courseId.value = ''
  }

  return { classList, cityCode, classShow, courseId, course, getCourseMethods }
}
