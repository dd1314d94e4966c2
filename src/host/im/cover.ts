import { readFile } from '../files'

const width = 480
const patience = 3000

/** The first picture of a video as a JPEG in Base64. Black when the phone can't show the video. */
export async function coverOf(path: string): Promise<string> {
  const address = URL.createObjectURL(await readFile(path))
  const video = Object.assign(document.createElement('video'), { muted: true, preload: 'auto' })
  await new Promise((resolve) => {
    video.onloadeddata = video.onerror = resolve
    setTimeout(resolve, patience)
    video.src = address
  })
  const { videoWidth, videoHeight } = video
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = videoWidth ? Math.round((width * videoHeight) / videoWidth) : 270
  const paint = canvas.getContext('2d')!
  paint.fillRect(0, 0, canvas.width, canvas.height)
  if (videoWidth) paint.drawImage(video, 0, 0, canvas.width, canvas.height)
  URL.revokeObjectURL(address)
  return canvas.toDataURL('image/jpeg', 0.7).split(',')[1]
}
