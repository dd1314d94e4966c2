import { leavesPhone } from './device'

/** Offers a picture to other apps. Only the simulated phone notes it: a real one has no backing yet. */
export const sharePicture = (file: string) => leavesPhone('share', file)
