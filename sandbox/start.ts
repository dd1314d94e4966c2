import { createServer } from 'vite'
import { serve } from './serve'

/** `npm start`: the app with live reload, and its backend, on one port. */
const url = await serve({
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
