/*
 * Joins the live overview together: it takes the journey and its sheets from `useJourneySheets`,
 * turns the context into the card's props through `applyRules`, and hands those to the map layout,
 * the card and the footer. It also owns the menu, the confirmations, the driver call and the
 * options modal, which it opens through refs or local state. Until both a journey and a matching
 * rule exist, `JourneyLoading` stands in its place.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectTabs } from '@/config/selectors';
import { type SheetHandle, useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { useTheme } from '@/design/theme/theme';
import { CallDriver } from '@/ride/trip/call/CallDriver';
import { ExitButton } from '@/ride/trip/screen/ExitButton';
import { liveJourneyActions, selectLiveJourney } from '../../journey/live-journey-slice';
import { hasTicket, showTicket } from '../../live/engine/handlers/screen-handlers';
import { getBusFleetInfo } from '../../live/engine/props/overview-props';
import { journeyRules } from '../../live/engine/rules/journey-rules';
import { applyRules } from '../../live/engine/rules/match-rule';
import { ticketAction } from '../../live/engine/rules/preboarding-rules';
import { JourneyNotice } from '../pieces/JourneyNotice';
import { LiveJourneyPopupManager } from '../popups/LiveJourneyPopupManager';
import { OptionsModal } from '../popups/OptionsModal';
import { CompleteJourneyConfirmModal, MuteJourneyConfirmModal } from '../sheets/MultimodalConfirmationModal';
import { useJourneySheets } from '../sheets/use-journey-sheets';
import { IternaryCard } from './IternaryCard';
import { JourneyFooter } from './JourneyFooter';
import { JourneyLoading } from './JourneyLoading';
import { JourneyOptionsPopup } from './JourneyOptionsPopup';
import { LiveJourneyOverviewUI } from './LiveJourneyOverviewUI';
import { useKeptSearch } from './use-kept-search';

/** The whole journey on the map, a card with what to do now and next, and the pop-ups that interrupt. */
export function LiveJourneyOverviewFlow({ journeyId }: { journeyId: string }) {
  const theme = useTheme();
  // The list sheet's ref is shared through context, and `useJourneySheets` receives it too. The
  // four refs below belong to this screen alone.
  const { liveJourneyListBottomSheetRef: listRef } = useRefsContext();
  const menuRef = useRef<SheetHandle>(null);
  const muteRef = useRef<SheetHandle>(null);
  const completeRef = useRef<SheetHandle>(null);
  const callRef = useRef<SheetHandle>(null);
  // Without a live tab among the tabs, the screen has to offer its own way back to the home
  // screen.
  const showExitControl = useAppSelector(state => !selectTabs(state).includes('LiveTab'));
  const [showsOptions, setShowsOptions] = useState(false);
  const isMuted = useAppSelector(state => selectLiveJourney(state, journeyId).isMuted);
  const isInFront = useIsInFront();
  const keepSearch = useKeptSearch(journeyId);
  // The options modal has two entrances, this callback and the menu, and both set the same flag.
  const journey = useJourneySheets(journeyId, listRef, { showOtherOptions: () => setShowsOptions(true) });
  const card = journey && applyRules(journeyRules.LiveJourneyOverview, journey.context);
  // All hooks have to stay above this return. One placed below it would be skipped while loading,
  // and React fails when the number of hooks changes between renders.
  if (!journey || !card) return <JourneyLoading journeyId={journeyId} />;

  const { context } = journey;
  // One value settles both halves of calling the driver: without a booking id neither the sheet is
  // mounted nor does the card get a handler, so a press can't reach an empty ref.
  const callDriverProps = card.currentLegBookingId && {
    bookingId: card.currentLegBookingId,
    sheetRef: callRef,
  };
  // Unmuting calls this directly from the menu, while muting goes through
  // `MuteJourneyConfirmModal` first.
  const setMuted = (payload: boolean) => dispatch(liveJourneyActions.setIsMuted({ id: journeyId, payload }));
  // The menu asks before every completion, but the footer only if `hasTicket` holds for the
  // context; otherwise its button completes the journey straight away. Confirming in the sheet
  // runs the same `card.onCompleteJourney`.
  const askToComplete = () => completeRef.current?.present();
  // Reaches the card only if `ticketAction` finds something for this context; otherwise the card's
  // ticket handler is undefined.
  const viewTicket = () => {
    logEvent('VR_LIVE_JOURNEY_OVERVIEW_VIEW_TICKET', { journeyId });
    showTicket();
  };
  // In the footer, `onCompleteJourney` must come after the spread of `card`, or the rule's own
  // handler would replace the one that asks first. The pop-up manager at the end is mounted only
  // while this screen is in front, the journey isn't muted and the options modal is closed, so
  // interruptions neither cover another screen nor stack upon the modal.
  return (
    <View testID="live-journey-overview" style={theme.style('flex-1 bg-page')}>
      <LiveJourneyOverviewUI
        journeyId={journeyId}
        legs={context.allLegs}
        footer={
          <JourneyFooter
            {...card}
            onCompleteJourney={hasTicket(context) ? askToComplete : card.onCompleteJourney}
            onPressStatusBadge={journey.onPressStatusBadge}
            onViewJourneyPlan={() => listRef.current?.present()}
          />
        }
      >
        <JourneyNotice context={context} />
        <IternaryCard
          {...card}
          {...getBusFleetInfo(context.allLegs)}
          onPressStatusBadge={journey.onPressStatusBadge}
          onPressViewTicket={ticketAction(context) && viewTicket}
          onPressCallRide={callDriverProps ? () => callRef.current?.present() : undefined}
          onPressOptions={() => menuRef.current?.present()}
        />
      </LiveJourneyOverviewUI>
      {showExitControl && (
        <ExitButton
          eventName="live_journey_overview_exit"
          onPressExit={() => navigate('homeTab_homeScreen')}
        />
      )}
      {callDriverProps && <CallDriver {...callDriverProps} />}
      {journey.sheets}
      <JourneyOptionsPopup
        sheetRef={menuRef}
        journeyId={journeyId}
        isMuted={isMuted}
        onViewJourneyPlan={() => listRef.current?.present()}
        onOtherOptions={() => setShowsOptions(true)}
        onDirectRidePress={card.onDirectRidePress}
        onPressSafety={card.onPressSafety}
        onMuteJourney={() => (isMuted ? setMuted(false) : muteRef.current?.present())}
        onCompleteJourney={askToComplete}
      />
      <MuteJourneyConfirmModal sheetRef={muteRef} onConfirm={() => setMuted(true)} />
      <CompleteJourneyConfirmModal
        sheetRef={completeRef}
        hasTicket={hasTicket(context)}
        onConfirm={card.onCompleteJourney}
      />
      {showsOptions && (
        <OptionsModal context={context} onChoose={keepSearch} onClosePress={() => setShowsOptions(false)} />
      )}
      {isInFront && !isMuted && !showsOptions && <LiveJourneyPopupManager context={context} />}
    </View>
  );
}
