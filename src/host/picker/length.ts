import { Failure } from '../failure'

/** A video's seconds; 0 when its file doesn't tell. Rejects when the phone can't play it. */
export const lengthOf = (path: string) =>
  new Promise<number>((resolve, reject) => {
    const video = document.createElement('video')
    video.preload = 'metadata'
    video.onloadedmetadata = () => resolve(Number.isFinite(video.duration) ? video.duration : 0)
    video.onerror = () => reject(new Failure('unavailable', 'chooseVideo:fail'))
    video.src = path
  })
