import type { PostPlace } from './editor/postPlace'

/** The place picker writes its choice here. */
interface Editor {
  addressObj: Partial<PostPlace>
}

declare module '@/host/pages' {
  interface Queries {
    /** `img`: a stored picture with which the post begins. */
    'subPackages/community/release_img': { img?: string; id?: string }
    'subPackages/community/release_video': { id?: string }
    /** `sportObj`: the finished workout, of which nothing enters the post. */
    'subPackages/community/release_sport': { sportObj?: object }
  }

  interface Published {
    'subPackages/community/release_img': Editor
    'subPackages/community/release_video': Editor
    'subPackages/community/release_sport': Editor
  }
}
