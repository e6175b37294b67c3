import type { DeclaredScreen, LazyScreen } from './declare-screens';

export type RegisteredScreen = DeclaredScreen & LazyScreen;

let screens = new Map<string, DeclaredScreen>();

/** The shell hands the features' screens down, so that a feature opens another's without importing it. */
export function registerScreens(declared: readonly DeclaredScreen[]) {
  screens = new Map();
  for (const screen of declared) {
    if (screens.has(screen.name)) throw new Error(`The screen "${screen.name}" is declared twice.`);
    screens.set(screen.name, screen);
  }
}

export const declarationOf = (name: string) => screens.get(name);

/** The screen that a name opens, be it the screen's own or an alias. */
export function findScreen(name: string): RegisteredScreen | undefined {
  const screen = screens.get(name);
  return screen && 'sameAs' in screen ? findScreen(screen.sameAs) : screen;
}
