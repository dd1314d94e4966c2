import { builtinEnvironments, type Environment } from 'vitest/runtime'

/**
 * For unit tests that hold both ends in one process: a browser's globals around the app, and the
 * sandbox built for Node, where its files are files.
 */
export default {
  ...builtinEnvironments['happy-dom'],
  name: 'phone',
  viteEnvironment: 'ssr',
} satisfies Environment
