import type { CourseInfo, CourseKind } from '@/api/booking'
import type { GymListItem } from '@/api/gym'
import type { AddressPick } from '@/features/account/addressPick'
import type { ShownCoach } from './homepage/coachHome'
import type { LessonOrderPage } from './order/useLessonOrder'

interface OrderQuery {
  coachName?: string
  coachId?: string
  courseId: string
  courseType: CourseKind
  /** An order's course is booked again: it is the `infoCourse` of the page below, not its `info`. */
  source?: 1
}

/** A page that opens an order page holds the course for it. */
interface CoursePage {
  readonly info: Partial<CourseInfo>
}

/** A chat names itself: `source` "im", and its kind. */
interface HomepageQuery {
  id: string
  source?: string
  conversationType?: number
}

declare module '@/host/pages' {
  interface Queries {
    'subPackages/coachOrUser/detail': HomepageQuery & { tabsValue?: number; cityCode?: string }
    'subPackages/coachOrUser/userInfo': HomepageQuery
    'subPackages/course/courseDetail': {
      id: string
      coachId?: string
      coachName?: string
      courseType: CourseKind
      cityCode?: string
      /** A package is shown as it was bought: by one of its lessons, or by its own order. */
      orderNumber?: string
      orderNumberO?: string
      /** It is only looked at, and can't be booked from here: no coach gives it yet, or it is paid. */
      isView?: boolean
    }
    'subPackages/coachOrUser/freeCreateOrder': OrderQuery
    'subPackages/coachOrUser/gymCreateOrder': OrderQuery
    'subPackages/coachOrUser/bookTime1': { type: CourseKind; coachId: string; courseId: string }
    /** The course's id. */
    'subPackages/coachOrUser/addroom': { id: string }
  }

  interface Published {
    'pages/coach/index': CoursePage & {
      getCityList: () => unknown
      receiveCouponMethods: () => unknown
    }
    'subPackages/coachOrUser/coachList': CoursePage
    'subPackages/coachOrUser/detail': CoursePage & { readonly infoCoach: ShownCoach | undefined }
    'subPackages/course/courseDetail': CoursePage
    'subPackages/coachOrUser/freeCreateOrder': LessonOrderPage &
      Pick<AddressPick, 'address'> & { endTime: string; getFare: () => void }
    'subPackages/coachOrUser/gymCreateOrder': LessonOrderPage
    /** The gym whose rooms are shown above it. */
    'subPackages/coachOrUser/addgym': { readonly gyminfo: GymListItem | undefined }
  }
}
