import { spawn } from 'node:child_process'

/** A screen that nobody sees, under the first free number. */
export async function startScreen(width: number, height: number) {
  const size = `${width}x${height}x24`
  const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', size, '-nolisten', 'tcp'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  const number = await new Promise<string>((told) =>
    screen.stdio[3]!.once('data', (text) => told(String(text).trim())),
  )
  return { screen, display: `:${number}` }
}
