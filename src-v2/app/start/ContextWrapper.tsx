/*
 * Nests the providers that the screens rely on, and hands the store's language down as a context.
 * The order matters: a provider can use only what lies outside it.
 */
import { PortalProvider } from '@gorhom/portal';
import type { ReactNode } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { CurrentLanguage } from '@/i18n/translate';
import { useAppSelector } from '../store/hooks';
import { store } from '../store/store';
import { AccessibilityContext } from './AccessibilityContext';

/**
 * Has to stay inside `Provider`, as it reads the store through a hook. A change of language there
 * renders again whatever reads the `CurrentLanguage` context.
 */
function LanguageProvider({ children }: { children: ReactNode }) {
  const language = useAppSelector(state => state.glimra.currentLanguage);
  return <CurrentLanguage value={language}>{children}</CurrentLanguage>;
}

/** All that screens find around them. */
export const ContextWrapper = ({ children }: { children: ReactNode }) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <Provider store={store}>
      <LanguageProvider>
        <GestureHandlerRootView style={{ flex: 1 }}>
          <AccessibilityContext>
            <KeyboardProvider preserveEdgeToEdge navigationBarTranslucent statusBarTranslucent>
              <PortalProvider>{children}</PortalProvider>
            </KeyboardProvider>
          </AccessibilityContext>
        </GestureHandlerRootView>
      </LanguageProvider>
    </Provider>
  </SafeAreaProvider>
);
