import { createServer } from 'vite'
import { startSandbox } from './server'

/** `npm start`: the app with live reload, and its backend, on one port. */
const port = Number(process.env.PORT ?? 5173)

try {
  const { url } = await startSandbox({
    port,
    host: process.env.HOST,
    app: async (server) => {
      const vite = await createServer({
        server: { middlewareMode: true, hmr: { server } },
        appType: 'mpa',
      })
      return vite.middlewares
    },
  })
  console.log(`
  The app             ${url}/
  With its phone      ${url}/device.html
`)
} catch (error) {
  if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error
  console.error(`Port ${port} is taken. Choose another: PORT=5174 npm start`)
  process.exit(1)
}
