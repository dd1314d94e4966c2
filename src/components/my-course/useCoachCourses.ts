import { computed, ref, shallowRef } from 'vue'
import {
  courseKind,
  lessonShowHide as getLessonKinds,
  receiveOrderCourseList,
  type CoachHome,
  type CourseListItem,
} from '@/api/booking'
import { tellFailure } from '@/composables/useSubmit'
import { showBusy } from '@/host/busy'
import { failureOf, type Failure } from '@/host/failure'
import { usePage } from '@/host/pages'
import { setStored } from '@/host/storage'
import { askCoachHome } from './askCoachHome'

const { door, gym } = courseKind
/** The coach comes to the user, or they agree on a place. */
type LessonKind = typeof door | typeof gym

const kinds = [
  { name: '自由教练', type: gym, flag: 'gymCoachLesson' },
  { name: '教练到家', type: door, flag: 'doorLesson' },
] as const

/** What the booking sheet shows: a coach, the kinds of lessons given, and the courses of one kind. */
export function useCoachCourses() {
  const { isInSight } = usePage()
  const courseShow = ref(false)
  /** A new record at every opening. */
  const infoCoach = ref<CoachHome>()
  const cityCode = computed(() => infoCoach.value?.priceCityCode ?? '')
  const tabs = ref([...kinds])
  const tabsIndex = ref<LessonKind>(gym)
  const courseList = ref<CourseListItem[]>([])
  const listIndex = ref(0)
  const listLoading = ref(false)
  const listFailed = shallowRef<Failure>()

  /** The latest opening, and the latest list asked for: what they replace comes too late. */
  let opening = 0
  let endLoading = () => {}
  let _reqToken = 0

  /** Opens the sheet for a coach, on the preferred kind of lesson where the coach gives it. */
  async function lessonShowHide(coach: { userId: string }, preferred?: LessonKind) {
    const current = ++opening
    endLoading()
    const endOwn = (endLoading = showBusy())
    try {
      const [given, home] = await Promise.all([
        getLessonKinds({ params: { coachId: coach.userId } }),
        askCoachHome(coach.userId),
      ])
      if (current !== opening || !given || !home || !isInSight()) return
      tabs.value = kinds.filter(({ flag }) => given[flag])
      infoCoach.value = home
      // The pages that follow work in the city whose prices the coach asks.
      setStored('cityCode', cityCode.value)
      courseShow.value = true
      void switchTabWithFallback(preferred ?? tabs.value.at(0)?.type ?? gym)
    } catch (error) {
      // The sheet never opens with the coach before.
      tellFailure(error)
      console.error('加载课程数据失败:', error)
    } finally {
      endOwn()
    }
  }

  /** The preferred kind, or the other one where only that has courses. */
  async function switchTabWithFallback(preferred: LessonKind) {
    const current = opening
    const shown = ([preferred, preferred === gym ? door : gym] as const).filter((type) =>
      tabs.value.some((tab) => tab.type === type),
    )
    for (const type of shown.length ? shown : [preferred]) {
      const isLatest = await getreceiveOrderCourseList(type)
      if (!isLatest || current !== opening || courseList.value.length || listFailed.value) return
    }
    tabsIndex.value = preferred
  }

  /** Shows a tab with its courses. Answers whether nothing else was asked for meanwhile. */
  async function getreceiveOrderCourseList(type: LessonKind) {
    const request = ++_reqToken
    tabsIndex.value = type
    // The courses in sight belong to the other tab, or to another coach.
    courseList.value = []
    listLoading.value = true
    listFailed.value = undefined
    let failure: Failure | undefined
    const courses = await receiveOrderCourseList({
      params: { cityCode: cityCode.value, courseType: type, coachId: infoCoach.value!.userId },
    }).catch((error: unknown) => {
      failure = failureOf(error)
      console.error('加载课程列表失败:', error)
    })
    if (request !== _reqToken) return false
    listFailed.value = failure
    listLoading.value = false
    courseList.value = Array.isArray(courses) ? courses : []
    listIndex.value = 0
    return true
  }

  return {
    courseShow,
    infoCoach,
    cityCode,
    tabs,
    tabsIndex,
    courseList,
    listIndex,
    listLoading,
    listFailed,
    lessonShowHide,
    reload: () => void getreceiveOrderCourseList(tabsIndex.value),
    onTabClick: (index: number) => void getreceiveOrderCourseList(tabs.value[index].type),
  }
}
