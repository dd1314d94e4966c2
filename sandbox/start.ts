import { createServer, resolveConfig } from 'vite'
import { serve } from './serve'

/** `npm start`: the app with live reload, and its backend, on one port. */
const host = process.env.HOST
const here = await serve({
  host,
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

// "0.0.0.0" and "::" are every address, this machine's own among them.
const url = host && !/^(0\.0\.0\.0$|::)/.test(host) ? here.replace('localhost', host) : here

console.log(`
  The app             ${url}/
  With its phone      ${url}/device.html
`)
