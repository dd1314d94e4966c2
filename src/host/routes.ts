/** What pages hand to each other. Each area adds its own in `src/features/<area>/pages.ts`. */
import type { MaybeRef, Ref } from 'vue'
import type { Route, TabRoute } from '@/app.config'

/** Route → its query as the opener gives it. A route that isn't named here takes none. */
export interface Queries {}

/** Route → what other pages read, call, and, unless it is `readonly`, replace. */
export interface Published {}

/** Every page but the tabs, which are switched to. */
export type PageRoute = Exclude<Route, TabRoute>

type Plain<To> = To extends unknown ? ({} extends Declared<To> ? To : never) : never

/** The pages that can be opened without a query: for menus and tables. */
export type PlainRoute = Plain<PageRoute>

type Declared<To> = To extends keyof Queries ? Queries[To] : {}
type FieldOf<To> = To extends keyof Queries ? keyof Queries[To] : never

/** A query as it arrives: a link may leave out any field, and put any text into it. */
export type QueryOf<At extends Route> = { readonly [Field in FieldOf<At>]?: string }

type Nullable<Query> = {
  [Field in keyof Query]: undefined extends Query[Field] ? Query[Field] | null : Query[Field]
}

/** Where the route is one of several, the query must suit them all. */
type QueryFor<To> = (To extends unknown ? (query: Nullable<Declared<To>>) => void : never) extends (
  query: infer ForAll,
) => void
  ? ForAll
  : never

/** Unlike the compiler's own check, it also finds a stray field in a variable or a spread. */
type Exact<Given, To> = Given & Record<Exclude<keyof Given, FieldOf<To>>, never>

/**
 * Opens one of these routes, and answers whether it happened. Two signatures, so that the fault is
 * always found in an argument: a wrong count of them goes unreported in a template.
 */
export interface Opener<Routes> {
  (route: Plain<Routes>): Promise<boolean>
  <To extends Routes, const Given extends QueryFor<To>>(
    route: To,
    query: Exact<Given, To>,
  ): Promise<boolean>
}

type IsReadonly<State, Name extends keyof State> =
  (<T>() => T extends Pick<State, Name> ? 1 : 2) extends <T>() => T extends Readonly<
    Pick<State, Name>
  >
    ? 1
    : 2
    ? true
    : false

type Exposed<State> = {
  [Name in keyof State]: NonNullable<State[Name]> extends (...values: never[]) => unknown
    ? State[Name]
    : IsReadonly<State, Name> extends true
      ? MaybeRef<State[Name]>
      : Ref<State[Name]>
}

/** For `defineExpose`. What others replace must be a `ref`: written over anything else, it is lost. */
export type Publishes<At extends keyof Published> = Exposed<Published[At]>
