/*
 * Puts together the layers around the home sheet, each switched on by its own value from the store
 * or config. The header gets up to two buttons: the bus code in front and at most one suffix
 * button, which is looked up by the name that the selector returns. The cancellation warning is
 * always mounted and decides by itself whether its banner is visible.
 */
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { globalCache } from '@/app/cache/in-memory-cache';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { selectGreetedUser } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig, selectCityConfig, selectNewFeatureFlags } from '@/config/selectors';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { HomeGreeting } from '../greeting/HomeGreeting';
import { selectShowsLiveBuses } from '../nearby-bus/live-buses-slice';
import { CancellationWarningBanner } from './CancellationWarningBanner';
import { selectCancelsOften } from './cancellation-warning';
import { FloatingHeader } from './FloatingHeader';
import { HeaderButton } from './HeaderButton';
import { openBusCode } from './open-bus-code';
import { overlayTexts } from './overlay-texts';
import { selectSuffixButton, suffixButtons } from './suffix-buttons';

/**
 * In the window's width units. At 379 with a suffix button the bus code shrinks to its icon; at
 * 380, or with no suffix button, it keeps its text.
 */
const ROOM_FOR_TWO_TEXTS = 380;

/** Kept in memory only: after "Okay" the warning stays away until the app starts again. */
const SEEN_KEY = 'cancellation_warning_seen';

function CancellationWarning() {
  const cancelsOften = useAppSelector(selectCancelsOften);
  const bannerTexts = useAppSelector(state => selectCityConfig(state, 'cancellation_banner_texts'));
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  // The cache is read on mount only, so a remounted overlay still knows that the warning was
  // dismissed. From then on the state decides.
  const [wasSeen, setWasSeen] = useState(() => !!globalCache.get(SEEN_KEY));
  return (
    <CancellationWarningBanner
      bannerTexts={bannerTexts}
      sheetAnimatedIndex={sheetAnimatedIndex}
      sheetAnimatedPosition={sheetAnimatedPosition}
      visible={cancelsOften && !wasSeen}
      onDismiss={() => {
        // Both writes are needed: the cache outlives this component, while the state redraws it
        // and hides the banner at once.
        globalCache.set(SEEN_KEY, true, null);
        setWasSeen(true);
      }}
    />
  );
}

const LiveBuses = lazyHelper(
  'The switch for live buses was not loaded:',
  async () => (await import('../nearby-bus/LiveBuses')).LiveBuses,
);

/** What lies over the home map and around its sheet: the greeting, the header's button and warnings. */
export function HomeOverlay() {
  const isGreeted = useAppSelector(selectGreetedUser);
  const greets = useAppSelector(state => selectNewFeatureFlags(state).enableGreeting);
  // The name also serves as the button's key, so a change of choice mounts a new button instead of
  // altering the old one, and a shine starts from its beginning.
  const suffixButton = useAppSelector(selectSuffixButton);
  const isNarrow = useWindowDimensions().width < ROOM_FOR_TWO_TEXTS;
  const showsBuses = useAppSelector(selectShowsLiveBuses);
  const takesBusCodes = useAppSelector(state => selectAppConfig(state).uiConfig.showOtpBusButton);
  return (
    <>
      {greets && !isGreeted && <HomeGreeting />}
      <FloatingHeader
        prefixButton={
          takesBusCodes && (
            <HeaderButton
              testID="home_bus_code"
              icon="bus"
              textKey={overlayTexts.BusCode}
              isSmall={isNarrow && !!suffixButton}
              onPress={openBusCode}
            />
          )
        }
        suffixButtons={[suffixButton && <HeaderButton key={suffixButton} {...suffixButtons[suffixButton]} />]}
      />
      {showsBuses && <LiveBuses />}
      <CancellationWarning />
    </>
  );
}
