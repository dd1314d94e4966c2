import { order } from '../artwork/studio'
import { liveClips, postedClips } from './clips'
import { startSandbox } from './server'

/** A clip takes seconds the first time. One after the other leaves room for what the app asks for. */
async function drawClipsAhead() {
  for (const path of [...postedClips(), ...liveClips()]) await order(path)
}

/** Starts the sandbox for a command, on the port that `PORT` names. Answers its address. */
export async function serve(options: Omit<Parameters<typeof startSandbox>[0], 'port'>) {
  const port = Number(process.env.PORT ?? 5173)
  try {
    const { url } = await startSandbox({ port, longLived: true, ...options })
    void drawClipsAhead()
    return url
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
    console.error(`Port ${port} is taken. Put another before the command: PORT=${port + 1} npm …`)
    process.exit(1)
  }
}
