/** The files of the clips' encoder: silent H.264, one unit a frame, in the order in which they are shown. */

interface Box {
  start: number
  content: number
  end: number
}

/** Where a box stands, at the top level or in another box. */
function boxIn(file: Buffer, name: string, around?: Box): Box {
  const { content, end } = around ?? { content: 0, end: file.length }
  for (let start = content; start < end;) {
    const isLarge = file.readUInt32BE(start) === 1
    const size = isLarge ? Number(file.readBigUInt64BE(start + 8)) : file.readUInt32BE(start)
    const box = { start, content: start + (isLarge ? 16 : 8), end: size ? start + size : end }
    if (file.toString('latin1', start + 4, start + 8) === name) return box
    start = box.end
  }
  throw new Error(`The clip has no ${name}`)
}

const inside = (file: Buffer, { content, end }: Box) => file.subarray(content, end)

/** What a player must know before the first frame, and the frames. */
export function readClip(file: Buffer) {
  const index = inside(file, boxIn(file, 'moov'))
  const at = index.indexOf('avcC')
  const config = index.subarray(at + 4, at - 4 + index.readUInt32BE(at - 4))
  const frames: Buffer[] = []
  for (let rest = inside(file, boxIn(file, 'mdat')); rest.length;) {
    frames.push(rest.subarray(0, 4 + rest.readUInt32BE(0)))
    rest = rest.subarray(frames.at(-1)!.length)
  }
  return { config, frames }
}

export const isKeyFrame = (frame: Buffer) => (frame[4] & 0x1f) === 5

/**
 * Adds the list of key frames, which the encoder leaves out: without it a player takes every frame
 * for one, and shows grey after a jump. The index stands behind the frames, so nothing else moves.
 */
export function listKeyFrames(clip: Uint8Array): Buffer {
  const file = Buffer.from(clip)
  const keyFrames = readClip(file).frames.flatMap((frame, at) => (isKeyFrame(frame) ? at + 1 : []))
  const list = Buffer.alloc(16 + 4 * keyFrames.length)
  list.writeUInt32BE(list.length)
  list.write('stss', 4)
  list.writeUInt32BE(keyFrames.length, 12)
  keyFrames.forEach((number, at) => list.writeUInt32BE(number, 16 + 4 * at))

  let around: Box | undefined
  for (const name of ['moov', 'trak', 'mdia', 'minf', 'stbl']) {
    around = boxIn(file, name, around)
    file.writeUInt32BE(file.readUInt32BE(around.start) + list.length, around.start)
  }
  const { end } = around!
  return Buffer.concat([file.subarray(0, end), list, file.subarray(end)])
}
