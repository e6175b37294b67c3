import { CommonActions, type NavigationState, StackActions } from '@react-navigation/native';
import { navigationRef } from './navigation-ref';
import { runWhenNavigationReady } from './run-when-navigation-ready';
import type { ScreenTarget } from './screen-params';
import { findScreen, type RegisteredScreen } from './screen-registry';

type Params = object | undefined;
type Route = NavigationState['routes'][number];

const mainRoute = () => navigationRef.getRootState()?.routes.find(({ name }) => name === 'mainNavigation');

/** The tabs and the stacks that lie over them; nothing while nobody is signed in. */
function mainState() {
  const state = mainRoute()?.state;
  return state?.stale === false ? (state as NavigationState) : undefined;
}

const mainNavigation = {
  // The main navigator has its state only after its first render.
  isReady: () => navigationRef.isReady() && (!mainRoute() || !!mainState()),
  getCurrentRoute: () => navigationRef.getCurrentRoute(),
};

function withScreen(name: string, open: (screen: RegisteredScreen, main: NavigationState) => void) {
  runWhenNavigationReady(mainNavigation, () => {
    const screen = findScreen(name);
    const main = mainState();
    if (screen && main) open(screen, main);
  });
}

function show({ name, navigator }: RegisteredScreen, params: Params, main: NavigationState, pop = false) {
  const action =
    navigator === 'mainNavigation'
      ? CommonActions.navigate(name, params)
      : CommonActions.navigate(
          navigator,
          { screen: name, params, pop },
          { pop: navigator === 'mainTabNavigation' },
        );
  navigationRef.dispatch({ ...action, target: main.key });
}

/**
 * Opens a screen by its name, from a component or from anywhere else. Back leads to where the rider was. A
 * tab's own screen closes all that lies over the tabs.
 */
export const navigate = (...[name, params]: ScreenTarget) =>
  withScreen(name, (screen, main) => show(screen, params, main));

const holds = (route: Route, name: string) =>
  route.name === name || !!route.state?.routes.some(inner => inner.name === name);

/** Whether the rider is at the tabs themselves, with no other screen over them. */
export const isAtTabs = () => !navigationRef.isReady() || !mainState()?.index;

/** The tab's own screen that is open, or lies beneath what is. */
export function tabBeneath(): string | undefined {
  const tabs = mainState()?.routes[0]?.state;
  return tabs?.routes[tabs.index ?? 0]?.name;
}

/** Goes back to a screen that is open already, and gives it the parameters. Opens it where it isn't. */
export const popTo = (...[name, params]: ScreenTarget) =>
  withScreen(name, (screen, main) => {
    const index = main.routes.map(route => holds(route, screen.name)).lastIndexOf(true);
    if (index >= 0 && index < main.index) {
      navigationRef.dispatch({ ...StackActions.pop(main.index - index), target: main.key });
    }
    show(screen, params, main, true);
  });

/** Opens a screen in place of the one in front, so that Back skips that one. The tabs themselves stay. */
export const replace = (...[name, params]: ScreenTarget) =>
  withScreen(name, (screen, main) => {
    const front = main.routes[main.index];
    if (main.index === 0) return show(screen, params, main);
    if (front?.name === screen.navigator && front.state?.key) {
      return navigationRef.dispatch({
        ...StackActions.replace(screen.name, params),
        target: front.state.key,
      });
    }
    navigationRef.goBack();
    show(screen, params, main);
  });

/** Opens a screen of the stack in front once more, over a copy of itself. */
export const push = (...[name, params]: ScreenTarget) =>
  withScreen(name, screen => navigationRef.dispatch(StackActions.push(screen.name, params)));

/** Closes the screens in front for as long as they are among these. */
export function closeScreens(names: readonly string[]) {
  const main = mainState();
  if (!main) return;
  for (let index = main.index; index >= 0; index--) {
    const route = main.routes[index];
    const inner = route?.state?.routes ?? [];
    const staying = inner.findLastIndex(({ name }) => !names.includes(name));
    if (index > 0 && route && staying < 0 && (inner.length > 0 || names.includes(route.name))) continue;
    if (index < main.index) {
      navigationRef.dispatch({ ...StackActions.pop(main.index - index), target: main.key });
    }
    if (index > 0 && staying >= 0 && staying < inner.length - 1) {
      navigationRef.dispatch({
        ...StackActions.pop(inner.length - 1 - staying),
        target: route?.state?.key,
      });
    }
    return;
  }
}

/** Closes the screen in front. */
export function goBack() {
  if (navigationRef.isReady() && navigationRef.canGoBack()) navigationRef.goBack();
}
