/** The rectangle around all that is drawn; undefined on an empty canvas. */
function inkOn(canvas: HTMLCanvasElement) {
  const { width, height } = canvas
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, width, height)
  let [left, top, right, bottom] = [width, height, -1, -1]
  for (let pixel = 0; pixel < width * height; pixel++) {
    if (!data[pixel * 4 + 3]) continue
    left = Math.min(left, pixel % width)
    right = Math.max(right, pixel % width)
    bottom = Math.floor(pixel / width)
    top = Math.min(top, bottom)
  }
  return right < 0 ? undefined : { left, top, right, bottom }
}

/**
 * What was drawn, as the data address of a small upright picture; empty when nothing was. On a tall
 * canvas it was drawn with the phone's right edge up.
 */
export function uprightDrawing(canvas: HTMLCanvasElement, { width = 640, height = 280 } = {}) {
  const ink = inkOn(canvas)
  if (!ink) return ''
  const isTall = canvas.height > canvas.width
  const sides = [ink.right - ink.left, ink.bottom - ink.top]
  const [long, high] = isTall ? sides.reverse() : sides
  const fitting = Math.min(width / long, height / high)
  const scale = Math.min(fitting * 0.85, 1)
  const picture = Object.assign(document.createElement('canvas'), { width, height })
  const pen = picture.getContext('2d')!
  pen.translate(width / 2, height / 2)
  if (isTall) pen.rotate(-Math.PI / 2)
  pen.scale(scale, scale)
  pen.drawImage(canvas, -(ink.left + ink.right) / 2, -(ink.top + ink.bottom) / 2)
  return picture.toDataURL('image/png')
}
