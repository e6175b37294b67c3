/**
 * The parameters of every screen of a signed-in rider, by the screen's name; `undefined` where it has none.
 * Each feature adds its own with `declare module`, beside its `declareScreens`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: the features fill it
export interface ScreenParams {}

export type ScreenName = keyof ScreenParams;

/** A screen's component gets its parameters as properties. */
export type ScreenProps<Name extends ScreenName> = ScreenParams[Name] extends undefined
  ? object
  : NonNullable<ScreenParams[Name]>;

/** A screen's name and its parameters, which may be left out only where the screen can do without. */
export type ScreenTarget =
  | [name: PlainScreenName]
  | {
      [Name in ScreenName]: undefined extends ScreenParams[Name]
        ? [name: Name, params?: ScreenParams[Name]]
        : [name: Name, params: ScreenParams[Name]];
    }[ScreenName];

/** The screens that open without parameters. */
export type PlainScreenName = {
  [Name in ScreenName]: undefined extends ScreenParams[Name] ? Name : never;
}[ScreenName];
