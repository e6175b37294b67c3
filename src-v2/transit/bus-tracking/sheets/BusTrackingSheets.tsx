/*
 * Draws the header, at most one sheet and the destination prompt from a single binding, which
 * joins the props with the model from the context.
 */
import { useState } from 'react';
import { BusTrackingHeader } from './BusTrackingHeader';
import { DestinationPrompt } from './pop-ups/DestinationPrompt';
import { BusArrivalTimeSelectionBottomSheet } from './premium/BusArrivalTimeSelectionBottomSheet';
import { SearchBusNumber } from './route/SearchBusNumber';
import { SearchBusStop } from './SearchBusStop';
import {
  headerProps,
  premiumSheetProps,
  routeSheetProps,
  type SheetBinding,
  sheetFor,
  stopSheetProps,
} from './sheet-props';
import { useBusTracking } from './tracking-context';

/** All that lies over the map in the screen's first design. */
export function BusTrackingSheets(flow: Omit<SheetBinding, 'model'>) {
  const model = useBusTracking();
  // Held here because two siblings share it: the route sheet is given the setter and the header
  // the value.
  const [showRouteView, setShowRouteView] = useState(false);
  const binding = { ...flow, model };
  // A result of `none` matches no branch below, which leaves the header and the prompt.
  const sheet = sheetFor(model.viewState);
  return (
    <>
      <BusTrackingHeader {...headerProps(binding, model.isInline, showRouteView)} />
      {sheet === 'route' && <SearchBusNumber {...routeSheetProps(binding, setShowRouteView)} />}
      {sheet === 'stop' && <SearchBusStop {...stopSheetProps(binding)} />}
      {sheet === 'premium' && <BusArrivalTimeSelectionBottomSheet {...premiumSheetProps(binding)} />}
      <DestinationPrompt {...binding} />
    </>
  );
}
