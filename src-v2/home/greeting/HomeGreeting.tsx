import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { logger } from '@/app/log/logger';
import { selectWelcomeLottieLocalPath, selectWelcomeLottieSourceUrl } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { lottieConfigs, selectAppConfig } from '@/config/selectors';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { SheetDockedView } from '@/design/sheet-position/SheetDockedView';
import { useHomeOffersGetQuery } from '@/offers/available/home-offers-endpoint';
import { GREETING_WAIT_CAP_MS, type OffersState, resolveGreetingSource } from './greeting-source';
import { prefetchWelcomeLottieForCurrentCity, welcomeFileUri } from './welcome-file';

const ABOVE_SHEET = 110;
const FALLBACK = 'zv_ic_hi_lottie2';

const greeted = () => void dispatch(sessionActions.setGreetedUser(true));

function useOffersState(): OffersState {
  const isOn = useAppSelector(state => selectAppConfig(state).uiConfig.useNewOffersUI);
  const { data, isError } = useHomeOffersGetQuery(undefined, { skip: !isOn });
  if (!isOn) return { state: 'off' };
  if (data) return { state: 'settled', greetingLottieUrl: data.greetingLottieUrl ?? undefined };
  return { state: isError ? 'failed' : 'pending' };
}

/** The copy on the device, with an address that a player understands; nothing while it is looked up. */
function useWelcomeCopy() {
  const sourceUrl = useAppSelector(selectWelcomeLottieSourceUrl);
  const path = useAppSelector(selectWelcomeLottieLocalPath);
  const [copy, setCopy] = useState(path ? undefined : { sourceUrl: null, localPath: null });
  useEffect(() => {
    if (path) void welcomeFileUri(path).then(uri => setCopy({ sourceUrl, localPath: uri ?? null } as never));
  }, [path, sourceUrl]);
  return copy;
}

/** Which greeting to play. Once that is known it stays so, whatever is learnt later. */
function useGreetingSource(cityUrl: string) {
  const offers = useOffersState();
  const copy = useWelcomeCopy();
  const [isWaitOver, setIsWaitOver] = useState(false);
  const [locked, setLocked] = useState<{ uri?: string }>();
  useEffect(() => {
    const timer = setTimeout(() => setIsWaitOver(true), GREETING_WAIT_CAP_MS);
    return () => clearTimeout(timer);
  }, []);
  const decided = locked ?? (copy && resolveGreetingSource(offers, cityUrl, copy, isWaitOver));
  if (decided && !locked) setLocked(decided);
  return decided;
}

/** The greeting with its size; nothing until it is known which one to play. */
function useWelcomeLottie() {
  const city = useAppSelector(lottieConfigs).homeScreenLottieUrl;
  const source = useGreetingSource(city.lottieUrl);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => void prefetchWelcomeLottieForCurrentCity(), []);
  if (!source) return undefined;

  const width = (city.customWidth * city.zoomPercent) / 100;
  const height = (city.customHeight * city.zoomPercent) / 100;
  // A zoomed animation grows upwards.
  const raised = city.androidBottomOffset + (height - city.customHeight) / 1.7;
  return {
    width,
    height,
    raised,
    uri: hasFailed ? undefined : source.uri,
    onAnimationFailure() {
      logger.logDebug('Failed to load remote config driver greeting Lottie animation', 'ConfigFetch');
      if (hasFailed) greeted();
      setHasFailed(true);
    },
  };
}

interface HomeGreetingProps {
  /** The top edge of the sheet above which the greeting plays. Without it, that is the ride home's sheet. */
  sheetAnimatedPosition?: SharedValue<number>;
}

/** Greets the rider over the map, once. */
export function HomeGreeting({ sheetAnimatedPosition }: HomeGreetingProps) {
  const { width: screenWidth } = useWindowDimensions();
  const lottie = useWelcomeLottie();
  if (!lottie) return null;
  const { width, height, raised, uri } = lottie;
  return (
    <SheetDockedView
      sheetAnimatedPosition={sheetAnimatedPosition}
      verticalPosition={ABOVE_SHEET}
      style={{ position: 'absolute', zIndex: 10, pointerEvents: 'none' }}
    >
      {/* The sheet's content below stays free to press. */}
      <View aria-hidden style={{ pointerEvents: 'none' }}>
        <LottieWithFallback
          key={uri ?? FALLBACK}
          {...(uri ? { source: { uri } } : { name: FALLBACK })}
          autoPlay
          loop={false}
          onAnimationFinish={greeted}
          onAnimationFailure={lottie.onAnimationFailure}
          style={{ width, height, marginLeft: (screenWidth - width) / 2, marginTop: -raised }}
        />
      </View>
    </SheetDockedView>
  );
}
