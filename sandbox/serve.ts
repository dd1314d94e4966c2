import { order } from '../artwork/studio'
import { startSandbox } from './server'
import { allPosts } from './world/community/posts'

/** A clip takes seconds the first time. One after the other leaves room for what the app asks for. */
async function drawClipsAhead() {
  const clips = allPosts()
    .flatMap(({ list }) => list)
    .filter((address) => address.endsWith('.mp4'))
  for (const address of clips) await order(address.replace('/files/', ''))
}

/** Starts the sandbox for a command, on the port that `PORT` names. Answers its address. */
export async function serve(options: Omit<Parameters<typeof startSandbox>[0], 'port'>) {
  const port = Number(process.env.PORT ?? 5173)
  try {
    const { url } = await startSandbox({ port, ...options })
    void drawClipsAhead()
    return url
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
    console.error(`Port ${port} is taken. Put another before the command: PORT=${port + 1} npm …`)
    process.exit(1)
  }
}
