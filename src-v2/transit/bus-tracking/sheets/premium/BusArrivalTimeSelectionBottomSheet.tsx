/*
 * Lets the rider choose a day and a trip of a premium route and go on to book a seat. The selected
 * id from the props is the one source of truth: the trip, its day, the cards on show and the book
 * button are all derived from it. Pressing a card or a day calls `onSelect`, and the sheet changes
 * when the parent passes the new id. The only state kept here is whether the pop-up with the stops
 * is open.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { pickDefaultArrival } from '../../../buses/premium/premium-slots';
import { dayText } from '../../../buses/premium/premium-times';
import { MiniBusTracking } from '../../../buses/strip/MiniBusTracking';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import { Chip } from '../Chip';
import { BusDetailSheet } from '../pop-ups/BusDetailSheet';
import { BusesPending, SheetNotice } from '../sheet-parts';
import type { PremiumSheetProps } from '../sheet-props';
import { TrackingSheet } from '../TrackingSheet';
import { ArrivalCardRow } from './ArrivalCardRow';
import { PremiumRouteHeader } from './PremiumRouteHeader';

const SNAP_POINTS = ['36%', '52%', '72%'];

/** The trips of a premium route on which a seat can be booked, day by day. */
export function BusArrivalTimeSelectionBottomSheet(props: PremiumSheetProps) {
  const { arrivals, dateGroups, selectedId, strip, scheduledFallbackText, onSelect } = props;
  const theme = useTheme();
  const t = useTranslate();
  const [showsStops, setShowsStops] = useState(false);
  // Undefined when there is no id or when it has left the list. The sheet then has no book button,
  // days or cards, and shows a notice or the pending state.
  const selected = arrivals.find(arrival => arrival.id === selectedId);
  const day = dateGroups.find(group => group.slotIds.includes(selectedId ?? ''));
  // Without a group the result is an empty list, since the missing answer counts as false.
  const arrivalsOf = (group: typeof day) => arrivals.filter(arrival => group?.slotIds.includes(arrival.id));
  const hasCrossed = selected?.status === 'busCrossed';
  // A day is opened by selecting a trip in it, since the day can't be set by itself. Pressing the
  // open day does nothing, which keeps the trip that the rider chose, and so does a day for which
  // no default trip is found.
  const showDay = (group: typeof day) => {
    const first = pickDefaultArrival(arrivalsOf(group));
    if (first && group !== day) onSelect(first);
  };

  // A crossed trip can still be selected and looked at, but its button is disabled and the icon
  // faint.
  const bookButton = selected && (
    <Button
      testID="premium-book-button"
      textKey={props.isRescheduleMode ? texts.BusChooseNewSeat : texts.BusBookSeat}
      prefix={<LineIcon name="ticket" size={20} color={hasCrossed ? theme.faint : theme.onPrimary} />}
      disabled={hasCrossed}
      onPress={props.onBookTicket}
    />
  );
  // Loading and errors come first, so "no slots" isn't claimed before an answer is there. All of
  // this needs a missing selection: a reload with a trip selected leaves the cards in place.
  const withoutSlots =
    props.isLoading || props.errorType ? (
      <BusesPending error={props.errorType} />
    ) : (
      <SheetNotice
        testID="no-slots"
        icon="bus"
        title={t(texts.BusNoSlots)}
        body={t(texts.PleaseCheckBackInAFewMinutes)}
      />
    );

  // The card row is keyed by day, so another day mounts a new row that opens at its own first
  // position. In the tracking strip the status comes after the spread and replaces the strip's
  // value, even when it is undefined.
  return (
    <>
      <TrackingSheet
        testID="bus-premium-sheet"
        snapPoints={SNAP_POINTS}
        docked={<PremiumRouteHeader {...props} destination={strip.destination} />}
        footer={bookButton}
      >
        <Text textWithoutTranslation={props.title} type="callout" accessibilityRole="header" />
        {!selected && withoutSlots}
        {selected && (
          <>
            <View style={theme.style('flex-row gap-2')}>
              {dateGroups.map(group => (
                <Chip
                  key={group.label}
                  testID={`premium-day-${group.label}`}
                  eventName="premium-day"
                  text={dayText(group.label)}
                  isSelected={group === day}
                  onPress={() => showDay(group)}
                />
              ))}
            </View>
            <ArrivalCardRow
              key={day?.label}
              arrivals={arrivalsOf(day)}
              selectedId={selectedId}
              onSelect={onSelect}
            />
          </>
        )}
        {props.selectedSlotHasLive && (
          <MiniBusTracking
            {...strip}
            busArrivalStatus={hasCrossed ? 'busCrossed' : undefined}
            handleOnPressViewDetails={() => setShowsStops(true)}
          />
        )}
        {!!scheduledFallbackText && (
          <SheetNotice testID="premium-scheduled" icon="clock" title={scheduledFallbackText} />
        )}
      </TrackingSheet>
      {showsStops && (
        <BusDetailSheet content={props.premiumDetailTrackingData} onDismiss={() => setShowsStops(false)} />
      )}
    </>
  );
}
