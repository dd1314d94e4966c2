/** Goes on after the user has left the page; `pageTimer` of `usePage` doesn't. */
export const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms))
