/** `app-files.json`, in which each build lists all that the app may load. */
export interface AppFiles {
  version: string
  files: string[]
  /** A pack's address → the files whose texts it holds, by their addresses. */
  packs: Record<string, string[]>
}
