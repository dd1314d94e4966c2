/**
 * What goes wrong in the world has a type of its own, and only that may be swallowed. Whatever else
 * is thrown is a mistake of ours: it is reported, and fails the journey that meets it.
 */
export type FailureKind =
  /** The backend said no; the user has read why. */
  | 'refused'
  /** No network, a time-out, an error status or a reply that is none. Nothing has been shown. */
  | 'noAnswer'
  /** The login has expired; the login page opens by itself. */
  | 'signedOut'
  /** The phone can't or mustn't: a refused permission, a switch that is off, a file that is gone. */
  | 'unavailable'

type FailureOptions = Partial<Pick<Failure, 'code' | 'isUnsent' | 'isDeclined'>> & ErrorOptions

export class Failure extends Error {
  override name = 'Failure'
  /** The backend's or the phone's own code. */
  readonly code?: number
  /** It never left the phone, so nothing can have come of it. */
  readonly isUnsent: boolean
  /** The user thought better of it, as by closing the share sheet: there is nothing to tell. */
  readonly isDeclined: boolean

  constructor(
    readonly kind: FailureKind,
    message: string,
    { code, isUnsent = false, isDeclined = false, ...options }: FailureOptions = {},
  ) {
    super(message, options)
    this.code = code
    this.isUnsent = isUnsent
    this.isDeclined = isDeclined
  }
}

/** Browsers have no type for code that didn't arrive, and each has its own words. */
const missingCode = /dynamically imported module|Importing a module script|Unable to preload CSS/

export const isMissingCode = (error: unknown): error is Error =>
  error instanceof Error && missingCode.test(error.message)

/** The failure that was caught. Anything else is reported as a mistake, and answers undefined. */
export function failureIn(error: unknown): Failure | undefined {
  if (error instanceof Failure) return error
  if (isMissingCode(error)) return new Failure('noAnswer', error.message, { cause: error })
  reportError(error)
  return undefined
}

/** For a state that the page shows. A mistake is reported, and leaves the page without an answer. */
export const failureOf = (error: unknown): Failure =>
  failureIn(error) ?? new Failure('noAnswer', String(error), { cause: error })

/** For what the page can do without: `const banners = await getBanners().catch(ignoreFailure)`. */
export const ignoreFailure = (error: unknown): undefined => void failureIn(error)

/** For a failure that has a next step: `copyText(text).catch(onFailure(() => toast('复制失败')))`. */
export const onFailure =
  <Result>(next: (failure?: Failure) => Result) =>
  (error: unknown) =>
    next(failureIn(error))

/** The same for what the user may decline by closing the phone's own sheet: that is no failure. */
export const unlessDeclined = (next: () => unknown) =>
  onFailure((failure) => void (failure?.isDeclined || next()))

/** Whether the backend refused, with this code if one is given. Reports nothing: throw the rest on. */
export const isRefusal = (error: unknown, code?: number): error is Failure =>
  error instanceof Failure &&
  error.kind === 'refused' &&
  (code === undefined || error.code === code)

/** Some refusals only ask for patience, as "服务繁忙" does. */
export const asksForPatience = ({ message }: Pick<Failure, 'message'>) =>
  /繁忙|频繁|稍后|重试/.test(message)

/** Whether the backend would refuse the same again: there is nothing to wait for. */
export const isFinalRefusal = (error: unknown): error is Failure =>
  isRefusal(error) && !asksForPatience(error)

/** For a read that the next step can't do without: `await getOrder({ params }).then(answered)`. */
export function answered<Reply>(reply: Reply | false): Reply {
  if (reply === false) throw new Failure('signedOut', 'The login has expired')
  return reply
}

/** For the host, right behind a call of the browser: `fetch(url).catch(failAs('noAnswer'))`. */
export const failAs =
  (kind: FailureKind) =>
  (cause: unknown): never => {
    const isDeclined = kind === 'unavailable' && (cause as Error | undefined)?.name === 'AbortError'
    throw new Failure(kind, String(cause), { cause, isDeclined })
  }
