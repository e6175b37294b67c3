/*
 * Draws the city's tabs as a row of buttons and gives the one for a bus's code its own shape and
 * its own press. `useTabButtons` supplies each tab with its focus and an `open` function, which
 * ordinary buttons call directly. A press on the code button first meets the restriction in the
 * store: that either ends it with a toast, or lets it prepare the home screen, the boarding place
 * and the session before `open` runs. The same selector colours the button, so its look and its
 * behaviour agree.
 */
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { logEvent } from '@/app/analytics/log-event';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { colors } from '@/design/tokens/colors';
import { druskHomeResetRef } from '@/home/drusk/drusk-home-reset';
import { selectDruskHomeRestrictionType } from '@/home/drusk/drusk-home-slice';
import { aboveTabBar, CODE_BUTTON_RISE, DRUSK_TAB_BAR_HEIGHT } from '@/home/drusk/tab-bar-size';
import { RESTRICTION_CONTENT_MAP } from '@/home/gate/restriction-content';
import { keepBoardingPlace } from '@/home/overlay/open-bus-code';
import { useTranslate } from '@/i18n/translate';
import { TabHomeIcon, TabLiveIcon } from './drusk-tab-icons';
import { type MainTab, mainTabs } from './main-tabs';
import { useHasTabLabels, useTabButtons } from './use-tab-buttons';

/**
 * The outer size, with the border of 4 on each side: 52 leaves a coloured disc of 44.
 */
const CODE_BUTTON = 52;

/**
 * Reads the restriction from the store at the moment of the press, not from the last render. The
 * event and the haptic come before that check, so a refused press is logged and felt too.
 */
function useHandleBusOTPPress({ state: { routes, index } }: BottomTabBarProps) {
  const { bottom } = useSafeAreaInsets();
  return (open: () => void) => {
    logEvent('ZV_HOME_BUS_OTP_LOTTIE_CLICK');
    hapticEffect('impactLight');
    const restriction = selectDruskHomeRestrictionType(store.getState());
    // Returning from here leaves the rider in the current tab, since `open` is not reached.
    if (restriction) {
      showToast(RESTRICTION_CONTENT_MAP[restriction].titleKey, {
        tone: 'danger',
        logo: <LineIcon name="alert" size={20} color={colors.white} />,
        bottomOffset: aboveTabBar(bottom),
      });
      return;
    }
    // Applies only when the press is made from the home tab. While the ref is empty, the optional
    // call does nothing.
    if (routes[index]?.name === mainTabs.HomeTab.route) druskHomeResetRef.current?.(false);
    keepBoardingPlace();
    // The dispatch goes before `open`, so the session already names this tab when the navigation
    // starts.
    dispatch(sessionActions.setCurrentTab('BusOTPTab'));
    open();
  };
}

/**
 * Opens the entry of a bus's code. The button stands out of the bar, since riders at a stop are in a hurry
 * for it.
 */
function BusCodeButton({ isFocused, onPress }: { isFocused: boolean; onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  // Without a visible label the button has no text for a screen reader, so its name then goes into
  // `accessibilityLabel`.
  const hasLabel = useHasTabLabels();
  // The handlers sit on the whole button but the animated style only on the circle, so the label
  // keeps its size during a press.
  const { handlers, animatedStyle } = useScaleAnimation();
  // Changes only the colour. The button must stay pressable, because the press is what tells the
  // rider about the restriction.
  const isRestricted = !!useAppSelector(selectDruskHomeRestrictionType);
  return (
    <Pressable
      testID="tab-BusOTPTab"
      eventName="tab-BusOTPTab"
      accessibilityRole="tab"
      accessibilityLabel={hasLabel ? undefined : t(mainTabs.BusOTPTab.textKey)}
      aria-selected={isFocused}
      onPress={onPress}
      {...handlers}
      style={theme.style('flex-1 items-center')}
    >
      <Animated.View
        style={[
          styles.code,
          { backgroundColor: isRestricted ? colors.neutral500 : theme.primary, borderColor: theme.surface },
          animatedStyle,
        ]}
      >
        <LineIcon name="bus" size={26} color={theme.onPrimary} />
      </Animated.View>
      {hasLabel && (
        <Text
          textKey={mainTabs.BusOTPTab.textKey}
          type={isFocused ? 'sub-body-700' : 'sub-body-500'}
          tone={isFocused ? 'primary' : 'muted'}
        />
      )}
    </Pressable>
  );
}

/**
 * A tab without an entry falls back to the `LineIcon` named in `mainTabs`. Only that one also gets
 * a thicker stroke in focus; the icons here get just the colour.
 */
const ownIcons: Partial<Record<MainTab, typeof TabHomeIcon>> = { HomeTab: TabHomeIcon, LiveTab: TabLiveIcon };

function TabButton({ tab, isFocused, onPress }: { tab: MainTab; isFocused: boolean; onPress(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  const hasLabel = useHasTabLabels();
  const { icon, textKey } = mainTabs[tab];
  const Icon = ownIcons[tab];
  const tone = isFocused ? 'primary' : 'muted';
  return (
    <Pressable
      testID={`tab-${tab}`}
      eventName={`tab-${tab}`}
      accessibilityRole="tab"
      accessibilityLabel={hasLabel ? undefined : t(textKey)}
      aria-selected={isFocused}
      onPress={onPress}
      style={theme.style('flex-1 items-center justify-end gap-1 pt-2')}
    >
      {Icon ? (
        <Icon color={theme[tone]} />
      ) : (
        <LineIcon name={icon} color={theme[tone]} strokeWidth={isFocused ? 2.4 : 1.8} />
      )}
      {hasLabel && <Text textKey={textKey} type={isFocused ? 'sub-body-700' : 'sub-body-500'} tone={tone} />}
    </Pressable>
  );
}

/** The tab bar of the edition for public transport, with the button for a bus's code in its middle. */
export function DruskTabBar(bar: BottomTabBarProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const buttons = useTabButtons(bar);
  const handleBusOTPPress = useHandleBusOTPPress(bar);
  // The bottom inset counts in both the height and the padding, so the room for the buttons stays
  // the same on each device. With an inset of 34 the bar grows by 34 and keeps 42 free below its
  // content.
  return (
    <View
      accessibilityRole="tablist"
      style={[
        theme.style('flex-row bg-surface px-2 pb-2'),
        styles.bar,
        { height: DRUSK_TAB_BAR_HEIGHT + bottom, paddingBottom: bottom + 8 },
      ]}
    >
      {buttons.map(({ tab, isFocused, open }) =>
        tab === 'BusOTPTab' ? (
          <BusCodeButton key={tab} isFocused={isFocused} onPress={() => handleBusOTPPress(open)} />
        ) : (
          <TabButton key={tab} tab={tab} isFocused={isFocused} onPress={open} />
        ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { boxShadow: '0 -4px 16px rgba(20, 23, 31, 0.08)' },
  code: {
    width: CODE_BUTTON,
    height: CODE_BUTTON,
    borderRadius: CODE_BUTTON / 2,
    borderWidth: 4,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: -CODE_BUTTON_RISE,
    marginBottom: 2,
  },
});
