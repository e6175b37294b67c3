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
import {
  GREETING_WAIT_CAP_MS,
  type OffersState,
  resolveGreetingSource,
  type WelcomeCache,
} from './greeting-source';
import { prefetchWelcomeLottieForCurrentCity, welcomeFileUri } from './welcome-file';

const ABOVE_SHEET = 110;
const OWN_GREETING = 'zv_ic_hi_lottie2';

const greeted = () => void dispatch(sessionActions.setGreetedUser(true));

function useOffersState(): OffersState {
  const isOn = useAppSelector(state => selectAppConfig(state).uiConfig.useNewOffersUI);
  const { data, isError } = useHomeOffersGetQuery(undefined, { skip: !isOn });
  if (!isOn) return { state: 'off' };
  if (data) return { state: 'settled', greetingLottieUrl: data.greetingLottieUrl ?? undefined };
  return { state: isError ? 'failed' : 'pending' };
}

/**
 * The city's greeting on the device, with an address that a player understands; nothing while it is
 * looked up. One that isn't there is fetched.
 */
function useWelcomeCopy() {
  const sourceUrl = useAppSelector(selectWelcomeLottieSourceUrl);
  const path = useAppSelector(selectWelcomeLottieLocalPath);
  const [copy, setCopy] = useState<WelcomeCache | undefined>(
    path ? undefined : { sourceUrl, localPath: path },
  );
  useEffect(() => void prefetchWelcomeLottieForCurrentCity(), []);
  useEffect(() => {
    if (path) void welcomeFileUri(path).then(uri => setCopy({ sourceUrl, localPath: uri ?? null }));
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

interface GreetingProps {
  /** The animation's file. Without one the app's own greeting plays. */
  uri?: string;
  /** The app's own plays until the file has loaded. */
  startsAtOnce?: boolean;
  /** The top edge of the sheet above which it plays. Without it, that is the ride home's sheet. */
  sheetAnimatedPosition?: SharedValue<number>;
}

function Greeting({ uri, startsAtOnce = false, sheetAnimatedPosition }: GreetingProps) {
  const { width: screenWidth } = useWindowDimensions();
  const city = useAppSelector(lottieConfigs).homeScreenLottieUrl;
  const [hasFailed, setHasFailed] = useState(false);
  const file = hasFailed ? undefined : uri;

  const width = (city.customWidth * city.zoomPercent) / 100;
  const height = (city.customHeight * city.zoomPercent) / 100;
  // A zoomed animation grows upwards.
  const raised = city.androidBottomOffset + (height - city.customHeight) / 1.7;
  return (
    <SheetDockedView
      sheetAnimatedPosition={sheetAnimatedPosition}
      verticalPosition={ABOVE_SHEET}
      style={{ position: 'absolute', zIndex: 10, pointerEvents: 'none' }}
    >
      {/* The sheet's content below stays free to press. */}
      <View aria-hidden style={{ pointerEvents: 'none' }}>
        <LottieWithFallback
          name={file && !startsAtOnce ? undefined : OWN_GREETING}
          source={file ? { uri: file } : undefined}
          autoPlay
          loop={false}
          onAnimationFinish={greeted}
          onAnimationFailure={() => {
            logger.logDebug('Failed to load remote config driver greeting Lottie animation', 'ConfigFetch');
            if (hasFailed) greeted();
            setHasFailed(true);
          }}
          style={{ width, height, marginLeft: (screenWidth - width) / 2, marginTop: -raised }}
        />
      </View>
    </SheetDockedView>
  );
}

/** Greets the rider over the map, once. */
export function HomeGreeting() {
  const source = useGreetingSource(useAppSelector(lottieConfigs).homeScreenLottieUrl.lottieUrl);
  return source && <Greeting uri={source.uri} />;
}

/** Greets the rider on the transit home without a wait: the city's animation plays only from the device. */
export function WelcomeLottie({ sheetAnimatedPosition }: Pick<GreetingProps, 'sheetAnimatedPosition'>) {
  const { lottieUrl } = useAppSelector(lottieConfigs).homeScreenLottieUrl;
  const copy = useWelcomeCopy();
  const uri = (copy?.sourceUrl === lottieUrl && copy.localPath) || undefined;
  return <Greeting uri={uri} startsAtOnce sheetAnimatedPosition={sheetAnimatedPosition} />;
}
