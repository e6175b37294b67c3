/*
 * Nests the providers that screens rely on, and puts the payment overlays and the toast beside the
 * screens. The order matters: LanguageProvider and AppToast read the store through hooks and so
 * must stay below Provider, and AppToast also needs the insets of SafeAreaProvider. The overlays
 * and the toast follow the children as later siblings, so by default they are drawn over them,
 * with the toast last.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { ConfigProvider } from '@/config/ui-config/ConfigProvider';
import { AppModalProvider } from '@/design/sheet/AppModalProvider';
import { AnimatedValuesProvider } from '@/design/sheet-position/AnimatedValuesProvider';
import { SnackbarRoot } from '@/design/snackbar/SnackbarRoot';
import { ThemeProvider } from '@/design/theme/ThemeProvider';
import { PaymentOverlays } from '@/payments/sdk/PaymentOverlays';
import { KeyboardProvider } from '@/platform/keyboard/keyboard-controller';
import '@/i18n/loading/glimra-slice';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { isRightToLeft } from '@/i18n/right-to-left';
import { CurrentLanguage } from '@/i18n/translate';
import { AccessibilityContext } from './AccessibilityContext';
import { AppToast } from './AppToast';

/** Tells all texts which language they are in, and the layout from which side it is read. */
function LanguageProvider({ children }: { children: ReactNode }) {
  // Taken from the store, so a change of language renders this again and passes both the new
  // language and its direction down without a restart.
  const language = useAppSelector(state => state.glimra.currentLanguage);
  const direction = isRightToLeft(language) ? 'rtl' : 'ltr';
  // The view wraps the whole app, so it needs flex: 1 to fill the screen; otherwise it would
  // shrink to its content. The language goes through context, the direction through the view.
  return (
    <CurrentLanguage value={language}>
      {/* Phones take the direction from the style, browsers from the `dir` attribute. */}
      <View {...{ dir: direction }} style={{ flex: 1, direction }}>
        {children}
      </View>
    </CurrentLanguage>
  );
}

/** All that screens find around them. */
export const ContextWrapper = ({ children }: { children: ReactNode }) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <Provider store={store}>
      <ConfigProvider>
        <ThemeProvider>
          <LanguageProvider>
            <GestureHandlerRootView style={{ flex: 1 }}>
              <AccessibilityContext>
                <KeyboardProvider preserveEdgeToEdge navigationBarTranslucent statusBarTranslucent>
                  <AnimatedValuesProvider>
                    <AppModalProvider>
                      <SnackbarRoot>{children}</SnackbarRoot>
                    </AppModalProvider>
                    <PaymentOverlays />
                    <AppToast />
                  </AnimatedValuesProvider>
                </KeyboardProvider>
              </AccessibilityContext>
            </GestureHandlerRootView>
          </LanguageProvider>
        </ThemeProvider>
      </ConfigProvider>
    </Provider>
  </SafeAreaProvider>
);
