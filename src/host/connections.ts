import { loadLostPictures, loadStuckPictures } from './pictures'

/** Ms for which a line has to be silent until what is under way counts as lost. */
const lasting = 5000

/** Pieces of code that are on their way. */
let pieces = 0

/** All code that is loaded on use comes through this: see `tools/pagesPlugin.ts`. */
export async function loadCode<Code>(load: () => Promise<Code>) {
  pieces++
  try {
    return await load()
  } finally {
    pieces--
  }
}

/**
 * What a silent line has swallowed holds the few connections that a browser has for a server, for
 * good, and all calls wait behind it. Nothing but the browser's own "stop" ends the loading of code,
 * with all else that is under way; but for that, only pictures give way.
 */
export function freeConnections() {
  if (pieces) stop()
  else loadStuckPictures()
}

/** The line is back. */
export function loadWhatWasLost(lostAt: number) {
  if (performance.now() - lostAt > lasting) freeConnections()
  loadLostPictures()
}
