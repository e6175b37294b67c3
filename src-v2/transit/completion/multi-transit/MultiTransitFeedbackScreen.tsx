/*
 * Lays out the end of a journey: a decorative backdrop, the destination, a payment notice, the
 * fares by leg and the feedback form. It does no navigation itself and sends each press to its
 * parent as an action. The legs are taken once from the loaded journey and shared by the sections
 * below. The backdrop, title, notice and form sit outside the loading wrapper, so they must cope
 * with an empty list of legs, while the split and the total wait inside it.
 */
import { useEffect } from 'react';
import { useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ContentLoader, Rect } from '@/design/loading/ContentLoader';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Pressable } from '@/design/press/pressables';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { journeyItemsOf } from '../../feedback/feedback-form';
import { MultiTransitFeedbackBottomSheet } from '../../feedback/MultiTransitFeedbackBottomSheet';
import { getPriceOrCurrencyForJourney } from '../../journey/journey-prices';
import { getJourneyLegDestination } from '../../legs/leg-places';
import { completionTexts as texts } from '../completion-texts';
import { PayDriver } from '../PayDriver';
import { ScreenHeader } from '../ScreenHeader';
import { FeedbackBgIcon } from './FeedbackBgIcon';
import { TransitSplitSection } from './TransitSplitSection';

/**
 * The booking id belongs to one kind of action, so the compiler refuses a ride detail action
 * without it and a handler can read it once the type is checked.
 */
export type FeedbackScreenAction =
  | { type: 'NEED_HELP' | 'GET_FULL_JOURNEY_SUMMARY' | 'GO_BACK' }
  | { type: 'JOURNEY_AUTO_DETAIL_CLICKED'; bookingId: string };

interface FeedbackScreenProps {
  journeyId: string;
  /**
   * The whole loadable is passed and not just its data, because the loading wrapper needs its
   * state to choose between the skeleton and the content.
   */
  journey: Loadable<JourneyInfoResp>;
  dispatch(action: FeedbackScreenAction): void;
}

/** The rider's auto, which drives off to the right. */
function DepartingAuto() {
  const { width } = useWindowDimensions();
  const translateX = useSharedValue(0);
  // After a wait of 100 ms the picture moves by the full window width within a second. It starts
  // 72 from the left, so on a window 400 wide it ends at 472, out of sight. A change of width runs
  // the effect again with the new distance.
  useEffect(() => translateX.set(withDelay(100, withTiming(width, { duration: 1000 }))), [translateX, width]);
  // Reads the shared value inside the animated style, so the movement needs no render of the
  // component.
  const driving = useAnimatedStyle(() => ({ transform: [{ translateX: translateX.get() }] }));
  return (
    <Animated.View style={[{ position: 'absolute', top: 8, left: 72 }, driving]}>
      <DrawnImage name="auto" style={{ width: 86, height: 50 }} />
    </Animated.View>
  );
}

/**
 * Three bars of 44 with gaps of 12 start at 0, 56 and 112. The last one ends at 156, which fits
 * the height of 160. The element depends on no props, so it is built once for the module.
 */
const skeleton = (
  <ContentLoader height={160} style={{ marginVertical: 12 }}>
    {[0, 56, 112].map(y => (
      <Rect key={y} y={y} width="100%" height={44} rx={12} />
    ))}
  </ContentLoader>
);

export function MultiTransitFeedbackScreen({ journeyId, journey, dispatch }: FeedbackScreenProps) {
  const theme = useTheme();
  // The top inset is added to the backdrop's height of 400, so an inset of 47 makes it 447. The
  // bottom inset becomes a negative margin, which lets the form's panel reach down into that
  // space.
  const { top, bottom } = useSafeAreaInsets();
  // Until the journey has data this is an empty list, which keeps the sections outside the loading
  // wrapper working.
  const legs = journey.data?.legs ?? [];
  // With no legs the last one is undefined. The line under the title is left out when no
  // destination results, so that it never names an empty place.
  const destination = getJourneyLegDestination(legs.at(-1));
  // Shared by the screen's own back handling and the button in the header, so both ways out end in
  // the same action.
  const onGoBack = () => dispatch({ type: 'GO_BACK' });
  return (
    <Screen
      testID="multi-transit-feedback"
      header={null}
      background="page"
      isPadded={false}
      onBack={onGoBack}
    >
      <View
        aria-hidden
        pointerEvents="none"
        style={[theme.style('absolute top-0 left-0 right-0 overflow-hidden'), { height: 400 + top }]}
      >
        <FeedbackBgIcon />
        <DepartingAuto />
      </View>
      <View style={theme.style('gap-3 px-4 pb-4')}>
        <ScreenHeader onGoBack={onGoBack}>
          <Button
            type="secondary"
            size="md"
            textKey={texts.JourneyNeedHelp}
            prefix={<LineIcon name="message" size={18} />}
            testID="journey-need-help"
            onPress={() => dispatch({ type: 'NEED_HELP' })}
          />
        </ScreenHeader>
        <View>
          <Text textKey={texts.JourneyCompleteTitle} type="title" accessibilityRole="header" />
          {!!destination && <Text textKey={texts.LegToPlace} args={[destination]} type="body-2" />}
        </View>
        <PayDriver legs={legs} />
        <View style={theme.style('px-4 pt-1 rounded-3xl bg-surface')}>
          <LoadedContent query={journey} skeleton={skeleton}>
            {() => (
              <>
                <TransitSplitSection
                  legs={legs}
                  autoClickAction={bookingId => dispatch({ type: 'JOURNEY_AUTO_DETAIL_CLICKED', bookingId })}
                />
                <Pressable
                  testID="full-journey-summary"
                  eventName="full-journey-summary"
                  accessibilityRole="button"
                  onPress={() => dispatch({ type: 'GET_FULL_JOURNEY_SUMMARY' })}
                  style={theme.style('flex-row items-center gap-3 h-13')}
                >
                  <Text textKey={texts.FullJourneySummary} type="body-1" style={theme.style('flex-1')} />
                  <Text
                    textWithoutTranslation={amountText(Number(getPriceOrCurrencyForJourney(legs).price))}
                    type="callout"
                  />
                  <LineIcon name="chevron-right" size={18} color={theme.faint} />
                </Pressable>
              </>
            )}
          </LoadedContent>
        </View>
      </View>
      <View style={[theme.style('grow rounded-t-3xl bg-surface'), { marginBottom: -bottom }]}>
        <MultiTransitFeedbackBottomSheet
          journeyId={journeyId}
          journeyItems={journeyItemsOf(legs)}
          goToHomeScreen
        />
      </View>
    </Screen>
  );
}
