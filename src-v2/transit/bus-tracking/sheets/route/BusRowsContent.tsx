/*
 * Renders the middle part of the route sheet from flags that were decided beforehand, so the
 * conditions for each block live with the rules and not here. The parent passes the options, the
 * selected bus and the press handlers; a press on a bus in either row goes up through the same
 * `onBusPress`.
 */
import { useTranslate } from '@/i18n/translate';
import { MiniBusTracking } from '../../../buses/strip/MiniBusTracking';
import { UpcomingStopsSection, upcomingStopsTextKey } from '../../../buses/strip/more-stops-rows';
import { resolveStripArrivalStatus } from '../../../buses/strip/strip-note';
import { stripTexts } from '../../../buses/strip/strip-texts';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import type { BusStopOption } from '../../model/records';
import { BusOptionRow, SimilarBusRow } from '../cards/bus-rows';
import { NoBuses, SheetNotice } from '../sheet-parts';
import type { BusSheetContent } from './sheet-rules';

interface BusRowsContentProps {
  /**
   * Only the `busRows` kind carries the show flags, so the parent has to rule out the other kinds
   * before it renders this.
   */
  content: Extract<BusSheetContent, { kind: 'busRows' }>;
  options: readonly BusStopOption[];
  similarOptions: readonly BusStopOption[];
  selected?: BusStopOption;
  /** The stop that the times are for, and whether it is the rider's destination. */
  nearestStopName: string;
  isRiding: boolean;
  isSeatBooked: boolean;
  hasStopTimings: boolean;
  /**
   * Handed to both rows alike. The parent builds it from the route code and the source stop code,
   * so it changes when either does.
   */
  resetKey: string;
  onBusPress(vehicleId?: string): void;
  onPressViewDetails(): void;
}

/** The route's buses as cards, and the selected one's progress. */
export function BusRowsContent({
  content,
  selected,
  nearestStopName,
  resetKey,
  onBusPress,
  ...props
}: BusRowsContentProps) {
  const t = useTranslate();
  // The visible section and its spoken label share this key, so that they can't drift apart.
  const moreStopsKey = upcomingStopsTextKey(props.hasStopTimings);
  // The flags are separate, so several blocks can show together, in this order. The strip needs a
  // selected bus, but that bus may still lack a `stopsCount`: -1 then keeps an unknown count apart
  // from zero stops.
  return (
    <>
      {content.showCurrentRow && (
        <BusOptionRow options={props.options} resetKey={resetKey} onBusPress={onBusPress} />
      )}
      {content.showScheduledNote && (
        <SheetNotice
          testID="bus-scheduled-note"
          icon="clock"
          title={t(texts.ThisBusScheduledToArriveAt, [nearestStopName, selected?.scheduledTime ?? ''])}
          body={t(texts.BusNotTracked)}
        />
      )}
      {content.showTrackingStrip && (
        <MiniBusTracking
          showCurrentStop={false}
          showDestinationRow={false}
          alwaysShowMoreStops
          destination={nearestStopName}
          destinationTitleTextKey={props.isRiding ? stripTexts.YourDestinationStop : stripTexts.BoardingPoint}
          destinationTime={selected?.destinationTime}
          noOfStops={selected?.stopsCount ?? -1}
          busArrivalStatus={resolveStripArrivalStatus(selected)}
          renderCustomMoreStopsSection={<UpcomingStopsSection textKey={moreStopsKey} />}
          moreStopsAccessibilityLabel={t(moreStopsKey)}
          handleOnPressViewDetails={props.onPressViewDetails}
        />
      )}
      {content.showSimilarRow && (
        <SimilarBusRow options={props.similarOptions} resetKey={resetKey} onBusPress={onBusPress} />
      )}
      {content.showNoBusesText && <NoBuses isSeatBooked={props.isSeatBooked} />}
    </>
  );
}
