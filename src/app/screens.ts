import type { Id } from '@/records/id'
import type { routeTable } from './routeTable'

/**
 * What states take and give: `name: { inputs: …; answer: … }`. The files of `src/screens/` add to it, by subject.
 * A state that takes only what its address names, and answers nothing, needs no entry.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface Screens {}

/** States that the route table doesn't list: the page of pieces, and those of tests. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface UnlistedStates {}

type AllOf<Each> = (Each extends unknown ? (each: Each) => void : never) extends (all: infer All) => void ? All : never

type Entries = AllOf<(typeof routeTable)[keyof typeof routeTable]> & UnlistedStates

export type StateName = {
  [Name in keyof Entries]: Entries[Name] extends { abstract: true } ? never : Name
}[keyof Entries]

type ParamsIn<Address> = Address extends `${string}:${infer Rest}`
  ? Rest extends `${infer Param}/${infer More}`
    ? Param | ParamsIn<More>
    : Rest
  : never

type Params<Name extends StateName> = Entries[Name] extends { address: infer Address } ? ParamsIn<Address> : never

type Declared<Name> = Name extends keyof Screens
  ? Screens[Name] extends { inputs: infer Own }
    ? Own
    : unknown
  : unknown

/** What a state is opened with. A parameter of its address is a required input, unless it is declared otherwise. */
export type Inputs<Name extends StateName> = (
  Name extends unknown
    ? (inputs: Declared<Name> & Record<Exclude<Params<Name>, keyof Declared<Name>>, Id>) => void
    : never
) extends (inputs: infer All) => void
  ? All
  : never

export type Answer<Name extends StateName> = Name extends keyof Screens
  ? Screens[Name] extends { answer: infer Given }
    ? Given
    : never
  : never

type RequiredIn<Fields> = {
  [Field in keyof Fields]-?: object extends Pick<Fields, Field> ? never : Field
}[keyof Fields]

/** The arguments that follow a state's name. */
export type Given<Name extends StateName> = [keyof Inputs<Name>] extends [never]
  ? []
  : [RequiredIn<Inputs<Name>>] extends [never]
    ? [inputs?: Inputs<Name>]
    : [inputs: Inputs<Name>]

/** A state that opens without inputs, as the entries of a menu do. */
export type PlainState = { [Name in StateName]: [RequiredIn<Inputs<Name>>] extends [never] ? Name : never }[StateName]

type Needs<Name extends StateName> = Entries[Name] extends { needs: readonly (infer Field)[] } ? Field : Params<Name>

type Mismatch<Name extends StateName> =
  Exclude<RequiredIn<Inputs<Name>>, Needs<Name>> | Exclude<Needs<Name>, RequiredIn<Inputs<Name>>>

/** The name, where the route table knows the state's required inputs: it is what links and pushes are checked by. */
export type Guarded<Name extends StateName> = [Mismatch<Name>] extends [never]
  ? Name
  : `routeTable.ts: "needs" of ${Name} must list just its required inputs; see ${Mismatch<Name> & string}`

type OnlyStates<Names extends StateName> = Names

/** An error here: `src/screens/` declares a name that no state has. */
export type DeclaredState = OnlyStates<keyof Screens>

declare const checked: unique symbol

/** A state with its inputs, to go to later; made by `route`. As the input `returnTo` it says where a flow ends. */
export interface Route {
  name: string
  inputs: object
  [checked]: true
}
