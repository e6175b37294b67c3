import { trackedStopOf } from '../../flow/book-ticket';
import { indexOfStop } from '../../model/rider-stops';
import type { TrackedStop } from '../../tracking-params';
import { trackingTexts as texts } from '../../tracking-texts';
import type { SheetBinding } from '../sheet-props';
import { SelectSourceBottomSheet } from './SelectSourceBottomSheet';
import { StationSearchBottomSheet } from './StationSearchBottomSheet';

/** Asks where the rider is going, while the flow wants to know. */
export function DestinationPrompt({ model, ui, request }: SheetBinding) {
  const answer = (stop?: TrackedStop) => request({ type: 'destinationSelect', stop });
  if (!ui.destinationPrompt) return null;
  if (ui.destinationPrompt === 'search')
    return <StationSearchBottomSheet titleKey={texts.BusChooseDestinationStop} onClose={answer} />;
  const { selectedBusRouteStops: stops, selectedBusStops } = model;
  const ahead = stops.slice(indexOfStop(stops, selectedBusStops.source?.stopCode) + 1);
  return (
    <SelectSourceBottomSheet
      titleKey={texts.BusChooseDestinationStop}
      stops={ahead}
      onClose={stop => answer(trackedStopOf(stop))}
    />
  );
}
