import { expect, it } from 'vitest'
import { piecesOf } from './service'

/** Byte by byte: a network may cut anywhere, also within a character. */
async function read(text: string) {
  const body = new ReadableStream<BufferSource>({
    start(stream) {
      for (const byte of new TextEncoder().encode(text)) stream.enqueue(Uint8Array.of(byte))
      stream.close()
    },
  })
  let answer = ''
  for await (const piece of piecesOf(body)) answer += piece
  return answer
}

it('joins the pieces, and passes over what is none', async () => {
  const events = ['data: {"content":"深蹲\\n"}', ': ping', 'data: {', 'data:{"content":"💪"}']
  expect(await read([...events, 'data: [DONE]', ''].join('\r\n\r\n'))).toBe('深蹲\n💪')
})

it('takes no answer for whole that was cut off', async () => {
  await expect(read('data: {"content":"深蹲"}\n\n')).rejects.toMatchObject({ kind: 'noAnswer' })
})
