import type { Plugin, Rolldown } from 'vite'

interface HeadStart {
  /** Ends of paths, such as "src/host/CarrierPage.vue". Whatever they import comes with them. */
  modules: string[]
  pictures: string[]
}

/**
 * Whoever has no token will see the login. Its files would be asked for in three rounds, each when
 * the code before it has run; so the document asks for them while the app's own code still starts.
 */
export function headStartPlugin({ modules, pictures }: HeadStart): Plugin {
  let base = '/'
  return {
    name: 'head-start',
    apply: 'build',
    configResolved: (config) => void (base = config.base),
    transformIndexHtml: {
      order: 'post',
      handler(html, { path, bundle }) {
        if (path !== '/index.html') return
        const code = filesOf(modules, bundle!).filter((file) => !html.includes(file))
        const links = [
          ...code.map((file) => ({
            href: base + file,
            crossOrigin: '',
            ...(file.endsWith('.css') ? { rel: 'preload', as: 'style' } : { rel: 'modulepreload' }),
          })),
          ...pictures.map((href) => ({ href, rel: 'preload', as: 'image' })),
        ]
        const children = `if (!localStorage.getItem('app:token'))
          for (const link of ${JSON.stringify(links)})
            document.head.append(Object.assign(document.createElement('link'), link))`
        return [{ tag: 'script', injectTo: 'body', children }]
      },
    },
  }
}

/** The built files that these modules need. */
function filesOf(modules: string[], bundle: Rolldown.OutputBundle) {
  const all = Object.values(bundle).filter((file) => file.type === 'chunk')
  const chunks = new Set(
    modules.map((module) => {
      const chunk = all.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(module)))
      if (!chunk) throw new Error(`${module} is to get a head start, but is no part of the app`)
      return chunk
    }),
  )
  for (const { imports } of chunks) {
    for (const chunk of all) if (imports.includes(chunk.fileName)) chunks.add(chunk)
  }
  const files = [...chunks].flatMap((chunk) => [chunk.fileName, ...chunk.viteMetadata!.importedCss])
  return [...new Set(files)]
}
