import { computed, nextTick, reactive, ref, shallowRef } from 'vue'
import {
  getList,
  markingPoints,
  courseKind,
  type CoachCard,
  type CoachQuery,
  type CourseInfo,
} from '@/api/booking'
import type { PageQuery } from '@/api/model'
import { chatKind } from '@/host/im/message'
import { showBusy } from '@/host/busy'
import { onPullDownRefresh, onReachBottom, onShow, push, stopPullDownRefresh } from '@/host/pages'
import { setStored } from '@/host/storage'
import { systemInfo } from '@/host/system'
import { usageEvent } from '@/common/usage'
import { useCoachCity } from './useCoachCity'
import { usePagedList } from '@/composables/usePagedList'
import { ignoreFailure } from '@/host/failure'
import { useBackCloses } from '@/host/pageOverlay'

export type Gender = '1' | '2'
/** 1 at the user's home, 2 at a venue. */
export type LessonPlace = '1' | '2'
export type SearchMenu = 'sort' | 'distance' | 'filter'

export const sortRules = [
  { value: '', label: '综合排序' },
  { value: 'nearby', label: '距离优先' },
  { value: 'cheap', label: '价格由低到高' },
  { value: 'expensive', label: '价格由高到低' },
  { value: 'classes', label: '上课节数优先' },
] as const
export const genders = [
  { value: '1', label: '男' },
  { value: '2', label: '女' },
] as const
export const lessonPlaces = [
  { value: '1', label: '到家训练' },
  { value: '2', label: '指定场地' },
] as const
/** The choices that stand below the header, one tap away. */
export const quickFilters = [
  ...genders.map((option) => ({ ...option, field: 'gender' as const })),
  ...lessonPlaces.map((option) => ({ ...option, field: 'course' as const })),
]
type QuickFilter = (typeof quickFilters)[number]
/** In km. */
export const distances = [
  { value: '', label: '不限' },
  { value: '1', label: '1km以内' },
  { value: '3', label: '3km以内' },
  { value: '5', label: '5km以内' },
] as const

/** A choice of one of two: both chosen mean the same as none. */
const single = <Value extends string>(chosen: Value[]) => (chosen.length === 1 ? chosen[0] : '')

const toggled = <Value>(chosen: Value[], value: Value) =>
  chosen.includes(value) ? chosen.filter((other) => other !== value) : [...chosen, value]

const noFilters = () => ({
  allFilterTmpGender: '' as Gender | '',
  allFilterTmpCourseType: '' as LessonPlace | '',
  allFilterTmpDistanceKm: '' as (typeof distances)[number]['value'],
})

/** Prices stand in whole yuan on the cards. */
const whole = (price: CoachCard['trialPrice']) => price && Math.trunc(Number(price))

/** The sheet that books a lesson, mounted with the first booking. */
interface BookingSheet {
  lessonShowHide: (coach: CoachCard & { userId: string }, tab: 1 | 3) => void
}

/** What the coach tab and the coach list have in common. */
export function useCoachSearch({
  modeFollowsLessonPlace,
  cityFound = () => undefined,
  report = () => undefined,
  chatSource,
}: {
  /** The tab asks for a mode as for a course kind; the list names its own. */
  modeFollowsLessonPlace: boolean
  cityFound?: () => void
  /** Posts a usage code. */
  report?: (code: string) => void
  chatSource?: string
}) {
  const activeSort = ref<CoachQuery['orderingRule']>('')
  const selectedGenders = ref<Gender[]>([])
  const selectedCourseTypes = ref<LessonPlace[]>([])
  const selectedMode = ref<CoachQuery['type']>('')
  const distanceValue = ref<(typeof distances)[number]['value']>('')
  const skeletonLoading = ref(false)

  const place = useCoachCity({
    found() {
      cityFound()
      refreshListFromTop()
    },
    moved: () => void measureAnew(),
    lost() {
      skeletonLoading.value = false
      list.clear()
    },
  })

  async function askCoaches(page: PageQuery) {
    const courseType = single(selectedCourseTypes.value)
    const reply = await getList({
      params: {
        cityCode: place.cityCode.value,
        ...(place.fix.value ?? { latitude: '', longitude: '' }),
        orderingRule: activeSort.value,
        sex: single(selectedGenders.value),
        courseType,
        type: modeFollowsLessonPlace ? courseType : selectedMode.value,
        distance: distanceValue.value && Number(distanceValue.value),
        ...page,
      },
    })
    return (
      reply && {
        total: reply.total ?? 0,
        records: (reply.records ?? []).map((coach) => ({
          ...coach,
          trialPrice: whole(coach.trialPrice),
          bottomPrice: whole(coach.bottomPrice),
        })),
      }
    )
  }
  const list = usePagedList<CoachCard>(askCoaches)

  /** The coaches in sight stay where they are: only the way to them follows the phone. */
  async function measureAnew() {
    if (!list.loaded.value && !list.loading.value) return
    const here = place.fix.value
    // With the page that may be on its way.
    const size = list.items.value.length + 10
    const found = await askCoaches({ current: 1, size }).catch(ignoreFailure)
    if (!found || here !== place.fix.value) return
    const ways = new Map(found.records.map(({ coachId, distance }) => [coachId, distance]))
    list.update((coach) => (coach.distance = ways.get(coach.coachId) ?? coach.distance))
  }

  async function refreshListFromTop() {
    skeletonLoading.value = true
    await list.loadFirst()
    if (!list.loading.value) skeletonLoading.value = false
  }

  onShow(() => {
    const event = usageEvent('booked_coach_tag')
    const { version: appVersion } = systemInfo()
    markingPoints({ ...event, appVersion, cityCode: place.cityCode.value }).catch(ignoreFailure)
    place.applyTappedCity()
  })
  onReachBottom(() => {
    if (list.items.value.length && !list.stale.value) void list.loadNext()
  })
  onPullDownRefresh(async () => {
    if (!list.loading.value) await refreshListFromTop()
    stopPullDownRefresh()
  })

  function goCityList() {
    closeSearch()
    void push('subPackages/coachOrUser/cityList')
  }

  // The filter header

  const activeSearchMenu = ref<SearchMenu | ''>('')
  const isSearchOpen = computed(() => activeSearchMenu.value !== '')
  const closeSearch = () => void (activeSearchMenu.value = '')
  useBackCloses(isSearchOpen, closeSearch)
  /** The all-filters panel's choices, applied by "完成". */
  const pending = ref(noFilters())

  function toggleSearchMenu(menu: SearchMenu) {
    if (activeSearchMenu.value === menu) return closeSearch()
    activeSearchMenu.value = menu
    if (menu !== 'filter') return
    pending.value = {
      allFilterTmpGender: single(selectedGenders.value),
      allFilterTmpCourseType: single(selectedCourseTypes.value),
      allFilterTmpDistanceKm: distanceValue.value,
    }
  }

  /** Every change of the search begins at the first page. */
  function search() {
    closeSearch()
    report('booked_coach_filter')
    void refreshListFromTop()
  }

  function selectSort(value: CoachQuery['orderingRule']) {
    activeSort.value = value
    search()
  }
  function toggleDistanceFilter(value: typeof distanceValue.value) {
    distanceValue.value = distanceValue.value === value ? '' : value
    search()
  }
  /** The panel's choices and the mode follow the quick filters. */
  function syncAllFilterTmpFromQuick() {
    const kinds = selectedCourseTypes.value
    pending.value.allFilterTmpGender = single(selectedGenders.value)
    pending.value.allFilterTmpCourseType = single(kinds)
    selectedMode.value = kinds.length === 2 ? 0 : kinds[0]
  }
  const chosenOf = { gender: selectedGenders, course: selectedCourseTypes }
  const isChosen = ({ field, value }: QuickFilter) => chosenOf[field].value.includes(value)
  function toggleQuickFilter({ field, value }: QuickFilter) {
    chosenOf[field].value = toggled(chosenOf[field].value, value)
    syncAllFilterTmpFromQuick()
    search()
  }
  function choosePending(field: keyof typeof pending.value, value: string) {
    Object.assign(pending.value, { [field]: value })
  }
  const resetAllFilter = () => void (pending.value = noFilters())
  function applyAllFilter() {
    const { allFilterTmpGender: gender, allFilterTmpCourseType: course } = pending.value
    selectedGenders.value = gender ? [gender] : []
    selectedCourseTypes.value = course ? [course] : []
    distanceValue.value = pending.value.allFilterTmpDistanceKm
    syncAllFilterTmpFromQuick()
    search()
  }

  // The cards

  function setCityCode({ coachId }: CoachCard) {
    report('booked_coach_home')
    const cityCode = place.cityCode.value
    setStored('cityCode', cityCode)
    void push('subPackages/coachOrUser/detail', { tabsValue: 3, id: coachId, cityCode })
  }
  function toIM({ coachName, phone, coachId }: CoachCard) {
    report('booked_coach_im')
    void push('subPackages/im/imContent', {
      name: coachName,
      phone,
      userId: coachId,
      conversationType: chatKind.private,
      source: chatSource,
    })
  }

  const courseShow = ref(false)
  const course = shallowRef<BookingSheet | null>(null)
  /** The course that the sheet handed over; the order pages read it from the page below them. */
  const info = ref<Partial<CourseInfo>>({})

  async function coachCreate(coach: CoachCard) {
    report('booked_coach_booking')
    courseShow.value = true
    await nextTick()
    const open = () =>
      course.value?.lessonShowHide(
        { ...coach, userId: coach.coachId },
        selectedMode.value === '1' ? courseKind.door : courseKind.gym,
      )
    if (course.value) return open()
    // The sheet's code may still be on its way at the first booking.
    endBusy()
    endBusy = showBusy()
    whenMounted = open
  }
  let endBusy = () => {}
  let whenMounted: (() => void) | undefined
  function sheetMounted(sheet: unknown) {
    course.value = sheet as BookingSheet | null
    if (!sheet || !whenMounted) return
    endBusy()
    whenMounted()
    whenMounted = undefined
  }

  return reactive({
    ...place,
    /** The user closed the sheet without turning anything on. */
    locationRefused() {
      place.showLocation.value = false
      if (!place.cityCode.value) list.clear()
      skeletonLoading.value = false
    },
    list,
    coaches: list.items,
    reload: refreshListFromTop,
    /** Placeholders stand for the coaches to come. */
    skeletonLoading: computed(() => skeletonLoading.value || place.settling.value),
    goCityList,

    activeSort,
    selectedGenders,
    selectedCourseTypes,
    distanceValue,
    pending,
    activeSearchMenu,
    isSearchOpen,
    toggleSearchMenu,
    closeSearch,
    selectSort,
    toggleDistanceFilter,
    isChosen,
    toggleQuickFilter,
    choosePending,
    resetAllFilter,
    applyAllFilter,

    setCityCode,
    toIM,
    coachCreate,
    courseShow,
    sheetMounted,
    info,
    updataInfo: (course: CourseInfo) => void (info.value = course),
  })
}

export type CoachSearch = ReturnType<typeof useCoachSearch>
