import { spawn, type ChildProcess } from 'node:child_process'
import { createServer, type AddressInfo } from 'node:net'
import { startScreen } from '../hiddenScreen.ts'
import { until } from '../walk.ts'

/** Where Debian keeps the small browser that the driver steers. */
const browser = '/usr/lib/x86_64-linux-gnu/webkit2gtk-4.1/MiniBrowser'
const elementKey = 'element-6066-11e4-a52e-4f735466cecf'

async function freePort() {
  const server = createServer()
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  const { port } = server.address() as AddressInfo
  await new Promise((closed) => server.close(closed))
  return port
}

/** A window of the engine that all browsers of an iPhone have, steered by the WebDriver protocol. */
export async function openWebKit({ width = 375, height = 812 } = {}) {
  const processes: ChildProcess[] = []
  const { screen, display } = await startScreen(width + 200, height + 200)
  const port = await freePort()
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], {
    env: { ...process.env, DISPLAY: display, WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1' },
    stdio: 'ignore',
  })
  processes.push(driver, screen)

  async function call<Value>(method: string, path: string, body?: object): Promise<Value> {
    const reply = await fetch(`http://127.0.0.1:${port}${path}`, {
      method,
      body: body && JSON.stringify(body),
    })
    const { value } = (await reply.json()) as { value: Value & { message?: string } }
    if (!reply.ok) throw new Error(value.message || `${reply.status} ${path}`)
    return value
  }
  const options = { binary: browser, args: ['--automation'] }
  const { sessionId } = await until(() =>
    call<{ sessionId: string }>('POST', '/session', {
      capabilities: { alwaysMatch: { 'webkitgtk:browserOptions': options } },
    }),
  )
  const send = <Value = void>(method: string, path: string, body?: object) =>
    call<Value>(method, `/session/${sessionId}${path}`, body)

  return {
    goTo: (url: string) => send('POST', '/url', { url }),
    /** Runs a function in the page. */
    run: <Given extends unknown[], Result>(what: (...given: Given) => Result, ...given: Given) =>
      send<Awaited<Result>>('POST', '/execute/sync', {
        script: `return (${what.toString()})(...arguments)`,
        args: given,
      }),
    back: () => send('POST', '/back', {}),
    resize: () => send('POST', '/window/rect', { width, height }),
    /** A picture of the window, as PNG in Base64. */
    picture: () => send<string>('GET', '/screenshot'),
    /** The first element that the path leads to, as soon as it is there. */
    find: (xpath: string) =>
      until(() =>
        send<Record<string, string>>('POST', '/element', { using: 'xpath', value: xpath }),
      ),
    click: (element: Record<string, string>) =>
      send('POST', `/element/${element[elementKey]}/click`, {}),
    type: (element: Record<string, string>, text: string) =>
      send('POST', `/element/${element[elementKey]}/value`, { text }),
    async close() {
      await send('DELETE', '').catch(() => undefined)
      for (const process of processes) process.kill()
    },
  }
}
