import { createServer, resolveConfig } from 'vite'
import { serve } from './serve'

/** `npm start`: the app with live reload, and its backend, on one port. */
const url = await serve({
  host: process.env.HOST,
  app: async (server) => {
    const { deny } = (await resolveConfig({ configFile: false }, 'serve')).server.fs
    const vite = await createServer({
      // The phones' certificate lies there, with its key.
      server: {
        middlewareMode: true,
        hmr: { server },
        fs: { deny: [...deny, '**/.cache/**'] },
        // The journeys' builds lie there too: each new document would start the running app anew.
        watch: { ignored: ['**/.cache/**'] },
      },
      appType: 'mpa',
    })
    return vite.middlewares
  },
})

console.log(`
  The app             ${url}/
  With its phone      ${url}/device.html
`)
