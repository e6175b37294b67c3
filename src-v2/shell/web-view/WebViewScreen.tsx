/*
 * Shows a web address below a header with buttons to close and to reload. The load and error
 * callbacks of `WebPage` move the state on, and the state decides which cover lies over the page.
 * The page stays mounted under either cover, so that a reload can still reach it through its ref.
 * The close button, the hardware back press and the button of the failure view all leave by the
 * same function.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HardwareBackpressHandler } from '@/app/back-press/HardwareBackpressHandler';
import type { ScreenProps } from '@/app/routes/screen-params';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { Pressable } from '@/design/press/pressables';
import { StateView } from '@/design/screen/StateView';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useHolderOf } from '@/design/sheet/shared-refs/shared-ref';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { WebPage } from '@/platform/web-page/WebPage';
import { isHttpUrl } from '@/platform/web-page/web-page-props';
import { shellLabels } from '../shell-labels';

/**
 * 'loading' and 'failed' each lay an opaque cover over the page, and 'shown' takes it away.
 */
type PageState = 'loading' | 'shown' | 'failed';

/**
 * Adds to the route's parameters two texts that a wrapping screen can set, as the support chat
 * does. Without them the page gets no title from here, and the spinner stands alone.
 */
interface WebViewScreenProps extends ScreenProps<'webView'> {
  /** Names the page where its address must not be shown. */
  titleKey?: AnyTextKey;
  /** Says what is coming while the page loads. */
  loadingKey?: AnyTextKey;
}

/** One page of the web, with the way back always in reach. */
export function WebViewScreen({ url, goBack, titleKey, loadingKey }: WebViewScreenProps) {
  const t = useTranslate();
  const theme = useTheme();
  const navigation = useNavigation();
  const { top } = useSafeAreaInsets();
  // The ref comes from the shared refs context instead of being made here. `WebPage` fills it, and
  // `reload` reads it.
  const page = useHolderOf(useRefsContext().redbusStateWebviewRef);
  // An address that isn't http starts as 'failed', so the rider sees the failure view at once
  // instead of a spinner. The starting value is worked out only on mounting, which is why a caller
  // whose address changes gives the screen a `key`.
  const [state, setState] = useState<PageState>(isHttpUrl(url) ? 'loading' : 'failed');

  const leave = () => {
    // The caller's `goBack` is optional and comes on top of the navigation: the screen is left
    // with or without it.
    goBack?.();
    navigation.goBack();
  };
  const reload = () => {
    // Without a page nothing would load, so no callback would come to lift the loading cover
    // again.
    if (!page.current) return;
    // Set before the reload starts, so that the callback of this load has the last word. It also
    // replaces the failure view when an earlier load went wrong.
    setState('loading');
    page.current.reload();
  };

  return (
    <HardwareBackpressHandler onHardwareBackPress={leave}>
      <View style={theme.style('flex-1 bg-surface')}>
        <View style={[theme.style('flex-row items-center gap-3 px-4 pb-2'), { paddingTop: top }]}>
          <Pressable
            testID="webview_close"
            eventName="webview_close"
            accessibilityRole="button"
            accessibilityLabel={t('Close')}
            onPress={leave}
            hitSlop={8}
            style={theme.style('w-9 h-9 rounded-full border border-fill items-center justify-center')}
          >
            <LineIcon name="close" size={18} />
          </Pressable>
          <EditionLogo />
          <View style={theme.style('flex-1')} />
          <Pressable
            testID="webview_refresh"
            eventName="webview_refresh"
            accessibilityRole="button"
            accessibilityLabel={t(shellLabels.Reload)}
            onPress={reload}
            hitSlop={8}
            style={theme.style('w-9 h-9 items-center justify-center')}
          >
            <LineIcon name="refresh" size={20} />
          </Pressable>
        </View>
        <View style={theme.style('flex-1 border-t border-fill')}>
          <WebPage
            url={url}
            title={titleKey && t(titleKey)}
            ref={page}
            onLoad={() => setState('shown')}
            onError={() => setState('failed')}
          />
          {state === 'loading' && (
            <View style={[StyleSheet.absoluteFill, theme.style('items-center justify-center bg-surface')]}>
              <ActivityIndicator color={theme.text} />
              {loadingKey && (
                <Text textKey={loadingKey} type="subhead-1" style={theme.style('mt-4 px-8 text-center')} />
              )}
            </View>
          )}
          {state === 'failed' && (
            <View style={[StyleSheet.absoluteFill, theme.style('bg-surface')]}>
              <StateView
                icon="alert"
                isFailure
                titleKey="PageDidNotOpen"
                descriptionKey="PageDidNotOpenDescription"
                action={{ textKey: 'Back', testID: 'webview_back', onPress: leave }}
              />
            </View>
          )}
        </View>
      </View>
    </HardwareBackpressHandler>
  );
}
