import { useState } from 'react';
import { globalCache } from '@/app/cache/in-memory-cache';
import { selectGreetedUser } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectCityConfig, selectNewFeatureFlags } from '@/config/selectors';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { HomeGreeting } from '../greeting/HomeGreeting';
import { CancellationWarningBanner } from './CancellationWarningBanner';
import { selectCancelsOften } from './cancellation-warning';
import { FloatingHeader } from './FloatingHeader';
import { SuffixButton } from './SuffixButton';
import { selectSuffixButton, suffixButtons } from './suffix-buttons';

/** "Okay" lasts until the app starts again. */
const SEEN_KEY = 'cancellation_warning_seen';

function CancellationWarning() {
  const cancelsOften = useAppSelector(selectCancelsOften);
  const bannerTexts = useAppSelector(state => selectCityConfig(state, 'cancellation_banner_texts'));
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  const [wasSeen, setWasSeen] = useState(() => !!globalCache.get(SEEN_KEY));
  return (
    <CancellationWarningBanner
      {...{ bannerTexts, sheetAnimatedIndex, sheetAnimatedPosition }}
      visible={cancelsOften && !wasSeen}
      onDismiss={() => {
        globalCache.set(SEEN_KEY, true);
        setWasSeen(true);
      }}
    />
  );
}

/** What lies over the home map and around its sheet: the greeting, the header's button and warnings. */
export function HomeOverlay() {
  const isGreeted = useAppSelector(selectGreetedUser);
  const greets = useAppSelector(state => selectNewFeatureFlags(state).enableGreeting);
  const suffixButton = useAppSelector(selectSuffixButton);
  return (
    <>
      {greets && !isGreeted && <HomeGreeting />}
      <FloatingHeader
        suffixButtons={[suffixButton && <SuffixButton key={suffixButton} {...suffixButtons[suffixButton]} />]}
      />
      <CancellationWarning />
    </>
  );
}
