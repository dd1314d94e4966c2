import { startSandbox } from './server'

/** Starts the sandbox for a command, on the port that `PORT` names. Answers its address. */
export async function serve(options: Omit<Parameters<typeof startSandbox>[0], 'port'>) {
  const port = Number(process.env.PORT ?? 5173)
  try {
    return (await startSandbox({ port, ...options })).url
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
    console.error(`Port ${port} is taken. Put another before the command: PORT=${port + 1} npm …`)
    process.exit(1)
  }
}
