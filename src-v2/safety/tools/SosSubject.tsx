/*
 * Shows whom an SOS is about and what a helper has to be told: the vehicle's number, driver and
 * car, and the address. The subject comes from the store; its ride id leads to the ride's details,
 * and a position looked up every ten seconds becomes an address or, failing that, coordinates. A
 * press on the button writes the next subject to the store, from where it comes back through the
 * selectors and changes what the address lookup depends on. ToReadOut takes its subject as a prop,
 * so it doesn't depend on the card around it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { usePolling } from '@/app/async/use-polling';
import type { LatLong } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { useRide } from '@/booking/use-ride';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { leftToRight } from '@/design/layout/left-to-right';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { placeAt } from '@/places/resolve/place-at';
import { SafetyCard } from '../parts/SafetyCard';
import { safetyTexts as texts } from '../safety-texts';
import { findPositionFor } from '../sos/sos-position';
import { type SosRide, selectSos } from '../sos/sos-slice';
import { changeSosSubject, selectSosSubjects } from '../sos/sos-subject';

const LOOK_EVERY_MS = 10_000;
const SAME_PLACE_METRES = 50;

/** The address at which help is needed; without a connection, the point that a map finds. */
function useAddress(ride: SosRide) {
  // A point is kept even without an address, so that coordinates can be shown when the address
  // lookup fails.
  const [found, setFound] = useState<{ point: LatLong; address?: string }>();
  usePolling({
    callApiFn: async () => {
      const point = await findPositionFor(ride);
      // The address of before may be that of somebody else, whom the SOS was about.
      if (!point) return undefined;
      // Within 50 metres the known address is reused, which spares a lookup every ten seconds for
      // somebody who stands still. Handing back the old record keeps its old point too, so two
      // steps of 30 metres in one direction add up to 60 and bring a new lookup.
      if (found?.address && distanceMetres(point, found.point) < SAME_PLACE_METRES) return found;
      // A failed lookup still yields the point. That record has no address, so the test above
      // doesn't hold the next time and the lookup is tried again.
      const place = await placeAt(point, 'source').catch(() => undefined);
      return { point, address: place?.location.formattedAddress ?? place?.location.title };
    },
    params: undefined,
    pollingInterval: LOOK_EVERY_MS,
    forceRefetchDeps: [ride.rideId, ride.passenger],
    postApiCall: setFound,
    enable: true,
  });
  // Five decimals are about a metre: a latitude of 12.971598 is shown as 12.97160.
  return found && (found.address ?? `${found.point.lat.toFixed(5)}, ${found.point.lon.toFixed(5)}`);
}

/** What whoever comes to help needs to know, large enough to be read out on the phone. */
export function ToReadOut({ ride: subject }: { ride: SosRide }) {
  const theme = useTheme();
  // The booking may have gone on to another driver since.
  const ride = useAppSelector(state => selectRideDetailsWithId(state, subject.rideId));
  const address = useAddress(subject);
  // Missing parts drop out together with their separator, and without a ride this is an empty
  // string.
  const car = [ride?.driverName, ride?.vehicleColor, ride?.vehicleModel].filter(Boolean).join(' · ');
  if (!ride && !address) return null;
  return (
    <View testID="sos-to-read-out" style={theme.style('gap-1')}>
      {ride?.vehicleNumber && (
        <Text textWithoutTranslation={ride.vehicleNumber} type="title-800" style={leftToRight} />
      )}
      {!!car && <Text textWithoutTranslation={car} type="subhead-1" />}
      {address && (
        <View style={theme.style('flex-row items-center gap-2')}>
          <LineIcon name="pin" size={20} color={theme.danger} />
          <Text textWithoutTranslation={address} type="subhead-1" style={theme.style('flex-1')} />
        </View>
      )}
    </View>
  );
}

/**
 * A subject whose three fields are equal counts as unchanged, so other changes to the SOS don't
 * redraw the card through it. A further field read from the subject has to be compared here too,
 * or it could be shown out of date.
 */
const isSame = (a: SosRide, b: SosRide) =>
  a.bookingId === b.bookingId && a.rideId === b.rideId && a.passenger === b.passenger;

/** Says whom the SOS is about. One press makes it about the next ride, or about the rider without one. */
export function SosSubject() {
  const theme = useTheme();
  const subject = useAppSelector(selectSos, isSame);
  // Selecting the count instead of the list matters: filter makes a new array on each run, which
  // would look like a change every time.
  const others = useAppSelector(
    state => selectSosSubjects(state).filter(each => each.rideId !== state.sos.rideId).length,
  );
  const { stops } = useRide(subject.bookingId);
  const isForOther = useAppSelector(state => selectSos(state).passenger === 'other');
  const to = stops.at(-1)?.title;
  const inRide = isForOther ? texts.SosForRide : texts.SosForYouInRide;

  // Subjects are read from the store at the press, not from the last drawing, so the step starts
  // from the current one.
  function change() {
    const subjects = selectSosSubjects(store.getState());
    const now = subjects.findIndex(each => each.rideId === selectSos(store.getState()).rideId);
    // The step wraps around: of three subjects, index 2 leads to (2 + 1) % 3 = 0. A subject that
    // is no longer listed has index -1 and leads to the first. With an empty list the index is
    // NaN, next is undefined and nothing changes.
    const next = subjects[(now + 1) % subjects.length];
    if (next) changeSosSubject(next);
  }
  return (
    <SafetyCard>
      <View style={theme.style('gap-2 py-2')}>
        <View aria-live="polite" style={theme.style('flex-row items-center gap-3')}>
          <Text
            testID="sos-subject"
            textKey={subject.rideId ? inRide : texts.SosForYou}
            args={[to]}
            type="subhead-1"
            style={theme.style('flex-1')}
          />
          {others > 0 && (
            <Button
              testID="sos-change-subject"
              type="secondary"
              size="md"
              textKey={texts.SosChangeSubject}
              onPress={change}
            />
          )}
        </View>
        <ToReadOut ride={subject} />
      </View>
    </SafetyCard>
  );
}
