import { NavigationContainer } from '@react-navigation/native';
import { render, renderHook } from '@testing-library/react-native/pure';
import type { PropsWithChildren, ReactElement } from 'react';
import { markFirstContentFrame } from '@/app/launch/first-frame';
import { ContextWrapper } from '@/shell/start/ContextWrapper';

const Providers = ({ children }: PropsWithChildren) => (
  <ContextWrapper>
    <NavigationContainer>{children}</NavigationContainer>
  </ContextWrapper>
);

/** Renders with all that a screen finds around it: store, theme, language, sheets, toasts and navigation. */
export function renderInApp(element: ReactElement) {
  markFirstContentFrame();
  return render(element, { wrapper: Providers });
}

export const renderHookInApp = <Result, Props>(
  hook: (props: Props) => Result,
  initialProps?: NoInfer<Props>,
) => renderHook(hook, { wrapper: Providers, initialProps });

/** Renders the whole app, as it starts. Its code is loaded only for tests that ask for it. */
export async function renderApp() {
  const { App } = await import('@/shell/start/App');
  return render(<App />);
}
