import { trackingTexts as texts } from '../../../buses/tracking-texts';
import type { SheetBinding } from '../sheet-props';
import { StationSearchBottomSheet } from './StationSearchBottomSheet';

/** Asks where the rider is going, while the flow wants to know. */
export function DestinationPrompt({ ui, request }: SheetBinding) {
  if (!ui.asksForDestination) return null;
  return (
    <StationSearchBottomSheet
      titleKey={texts.BusChooseDestinationStop}
      onClose={stop => request({ type: 'destinationSelect', stop })}
    />
  );
}
