/*
 * Puts a short choice of journeys into the list of rides and keeps the rider's choice in the
 * store, where a journey and a ride exclude each other. The section takes journeys from
 * useJourneyFilter, drops those without a duration, and then shows a loading message, an
 * unavailable message or a few cards. A press on a card only chooses; the footer's button opens
 * the chosen journey. Both actions read the search's id from the store when they run, so they need
 * no props.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { selectSearchId } from '@/app/rider/user-selectors';
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { areJourneysAwaited } from '@/ride/search/flow/results-wanted';
import { selectIsBeingBooked, selectSelectedJourney } from '@/ride/search/record/search-selectors';
import { searchActions } from '@/ride/search/record/search-slice';
import { selectOwner } from '@/ride/search/record/walk-link-selectors';
import { HiddenModesNotice } from '../../preferences/HiddenModesNotice';
import { JourneyFilterOption } from './JourneyFilterOption';
import { optionTexts as texts } from './option-texts';
import { PublicTransportCard } from './PublicTransportCard';
import { TransitLoadingMessage, TransitUnavailableMessage } from './TransitMessages';
import { useJourneyFilter } from './use-journey-filter';

/**
 * Limits the cards taken from the narrowed list; a chosen journey outside them adds one more.
 */
const CARDS_SHOWN = 2;

/** Chooses a journey of the ride search, in place of a ride. */
export function selectPublicTransportItem(journey: JourneyData) {
  // Reads the store directly rather than through a hook, so that press handlers anywhere can call
  // this.
  const id = selectSearchId(store.getState());
  // Once a booking is under way the choice is frozen: neither the ride nor the journey is touched.
  if (selectIsBeingBooked(store.getState())) return;
  // The ride is cleared before the journey is set, so the two are never chosen together. Between
  // the two dispatches neither is.
  dispatch(searchActions.setSelectedPricingItems({ id, payload: undefined }));
  dispatch(searchActions.setSelectedJourney({ id, payload: journey }));
}

/**
 * The id is looked up at the press, not at render, and a null id is passed on as undefined.
 */
export const openSelectedJourney = () =>
  goToJourneyDetails({ searchId: selectSearchId(store.getState()) ?? undefined });

/** The best journeys by public transport, as a section of the list of rides. */
export function JourneysAmongEstimates({ isSearching }: { isSearching: boolean }) {
  const theme = useTheme();
  const { filter, ...found } = useJourneyFilter();
  // A duration of zero or none leaves a journey out here. Everything below, from the empty check
  // to the count in the link, works on this timed list.
  const journeys = found.journeys.filter(({ duration }) => duration);
  // Undefined while no journey is chosen, so no card is marked and none is added to the best ones.
  const selectedId = useAppSelector(selectSelectedJourney)?.journeyId;
  const { publicTransitText } = useAppSelector(selectAppConfig).textConfig;
  const { showMoreRoutes, showPublicTransitPreferences } =
    useAppSelector(selectNewFeatureFlags).transitOptions;
  // Lasts as long as the section stays mounted, so a dismissed message doesn't come back after
  // another empty result.
  const [isDismissed, setIsDismissed] = useState(false);
  // The answer depends on the server's time as well as on the store, so both are read afresh
  // inside the callback instead of being captured at render.
  const areMoreToCome = useEachSecond(() => areJourneysAwaited(selectOwner(store.getState()), serverNow()));

  // Built once for both outcomes, with and without journeys. Showing all modes raises the retry
  // flag in the session, which asks for a new search.
  const hiddenModes = (
    <HiddenModesNotice journeys={journeys} onShowAll={() => dispatch(sessionActions.setRetrySearch(true))} />
  );
  if (journeys.length === 0) {
    // Loading is checked before dismissal, so a new search shows its progress even after the rider
    // has closed the unavailable message.
    if (isSearching || areMoreToCome) return <TransitLoadingMessage />;
    // Dismissing also takes away the notice of hidden modes, which is drawn only beneath the
    // message in this branch.
    if (isDismissed) return null;
    return (
      <View style={theme.style('gap-2')}>
        <TransitUnavailableMessage onDismiss={() => setIsDismissed(true)} />
        {hiddenModes}
      </View>
    );
  }
  // Narrowing starts from the untimed list, so the duration test is repeated before the cut. With
  // A, B, C and D all timed and wanted, this gives A and B; if D is chosen, the next step yields
  // A, B and D, in the order of the full list. That step compares objects by identity, so
  // narrowing has to hand back the same journey objects.
  const best = found.shown.filter(({ duration }) => duration).slice(0, CARDS_SHOWN);
  // The chosen journey stays in sight, since the footer leads to it.
  const shown = journeys.filter(journey => best.includes(journey) || journey.journeyId === selectedId);
  // The link and the filter need at least two journeys to be of use. The link counts all timed
  // journeys, not just the wanted ones: with five found and three excluded it still says five. The
  // notice of hidden modes waits until the search has settled, and the text about unwanted modes
  // appears only if no chosen journey is left to show either.
  return (
    <View testID="journeys-among-estimates" style={theme.style('gap-2 pb-2')}>
      <View style={theme.style('min-h-9 flex-row items-center justify-between')}>
        <Text textWithoutTranslation={publicTransitText} type="callout" />
        {showMoreRoutes && journeys.length > 1 && (
          <Pressable
            testID="all-journeys"
            eventName="all-journeys"
            accessibilityRole="button"
            hitSlop={12}
            onPress={() => navigate('journeyOptions')}
          >
            <Text textKey={texts.AllJourneysCounted} args={[journeys.length]} type="body-1" tone="info" />
          </Pressable>
        )}
      </View>
      {!isSearching && !areMoreToCome && hiddenModes}
      {showPublicTransitPreferences && journeys.length > 1 && <JourneyFilterOption {...filter} />}
      {shown.length === 0 && <Text textKey={texts.NoJourneysWithModes} type="body-2" tone="muted" />}
      {shown.map(journey => (
        <PublicTransportCard
          key={journey.journeyId}
          journey={journey}
          isSelected={journey.journeyId === selectedId}
          handleOnPress={() => selectPublicTransportItem(journey)}
        />
      ))}
    </View>
  );
}

/** Stands in place of the slide to book while a journey is chosen. */
export function ViewJourneyFooter() {
  const theme = useTheme();
  // Added as padding below the button, so that the surface reaches the screen's edge while the
  // button stays above the system's own area.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[theme.style('bg-surface border-t border-fill px-4 pt-3'), { paddingBottom: bottom }]}>
      <Button textKey={texts.ViewJourney} testID="view-journey" onPress={openSelectedJourney} />
    </View>
  );
}
