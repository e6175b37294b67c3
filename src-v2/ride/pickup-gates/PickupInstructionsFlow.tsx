/*
 * Keeps track of which gate the rider looks at and gives the view that gate's steps. Gates without
 * steps are dropped first, so the tabs can be fewer than the gates passed in. The button either
 * starts a search from the gate or opens the maps app.
 */
import { useState } from 'react';
import { logger } from '@/app/log/logger';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { getGoogleMapsURL } from '@/config/shared-constants';
import { openOutside } from '@/platform/links/incoming-links';
import { searchFromGate, useGatesWithSteps } from './gate-directions';
import { PickupInstructionsUI } from './PickupInstructionsUI';

/**
 * The walk to a gate of an airport or a station, step by step. It ends in the
 * maps app, or in a ride from there.
 */
export function PickupInstructionsFlow(props: ScreenProps<'pickupInstructions'>) {
  const { instructions, openMapsUri, showBooking, gatesData = [], selectedGateId } = props;
  const here = useAppSelector(({ session }) => session.currentLocation);
  const gates = useGatesWithSteps(gatesData, here);
  const [gateId, setGateId] = useState(selectedGateId);
  // An unknown id, or one whose gate has no steps, gives way to the first gate left. With no gates
  // at all, the passed instructions are shown and the passed maps link is used.
  const { gate, steps = instructions } = gates.find(each => each.gate.id === gateId) ?? gates[0] ?? {};

  const openMaps = () => {
    const point = gate && {
      lat: gate.point.lat,
      lng: gate.point.lon,
      address: gate.address ?? '',
      area: here?.addressComponents?.area ?? '',
    };
    openOutside(point ? getGoogleMapsURL(point, [], 'walking') : openMapsUri).catch(error =>
      logger.error('The maps app did not open:', error),
    );
  };
  return (
    <PickupInstructionsUI
      steps={steps}
      gates={gates.map(each => each.gate)}
      gate={gate}
      showBooking={showBooking}
      onSelectGate={setGateId}
      onPress={showBooking ? () => searchFromGate(gate, here) : openMaps}
    />
  );
}
