/*
 * Asks again and again how the owner of one shared location is while the screen is in front, and
 * turns the answers into a map marker, camera moves and state for the screen. Each answer is
 * compared with the one before it, which sets the pause before the next question. A position is
 * drawn before the code decides whether the sharing has ended and the screen must close.
 */
import { use, useEffect, useState } from 'react';
import { View } from 'react-native';
import type { SosLocationRes, SosTrackingRes } from '@/api/entities/rider/sos';
import { usePolling } from '@/app/async/use-polling';
import { goBack, replace } from '@/app/routes/navigate';
import { serverNow } from '@/app/time/each-second';
import { showToast } from '@/design/toast/show-toast';
import { floatingShadow } from '@/design/tokens/shadows';
import { MapContext } from '@/maps/map-context';
import { ContactAvatar } from '@/safety/contacts/ContactAvatar';
import { isGone, pauseAfter } from './follow-status';
import { followTexts } from './follow-texts';
import { askHowTheyAre, isShared, shownLocations } from './safe-follower';

const MARKER_ID = 'sos_location_marker';
const ZOOM = 16;
const POLL_MS = 5000;

const SosLocationMarker = ({ name }: { name: string }) => (
  <View style={[{ padding: 3, borderRadius: 23, backgroundColor: '#FFFFFF' }, floatingShadow]}>
    <ContactAvatar name={name} />
  </View>
);

/**
 * Follows somebody's live location on the map. `seenAt` is when the position last
 * changed: the backend tells no time.
 */
export function useSosLocationTracking(sosId: string, name: string, isInFront: boolean) {
  const { mapRef } = use(MapContext);
  const [tracking, setTracking] = useState<SosTrackingRes>();
  const [seen, setSeen] = useState<{ position: SosLocationRes; at: number }>();
  const [newsAt, setNewsAt] = useState(() => performance.now());
  const [pauseMs, setPauseMs] = useState(POLL_MS);

  const centreOn = ({ lat, lon }: SosLocationRes) => mapRef.current?.animateCamera({ lat, lon, zoom: ZOOM });

  function draw(position: SosLocationRes) {
    const { current: map } = mapRef;
    const coordinate = { latitude: position.lat, longitude: position.lon };
    map?.moveMarker({ markerId: MARKER_ID, newPosition: coordinate });
    map?.addMarker({ id: MARKER_ID, coordinate, children: <SosLocationMarker name={name} /> });
    if (!map?.currentRegion.current.isGesture) centreOn(position);
    // Somebody who stands still keeps the old time, so seenAt grows old although answers keep
    // coming. The first position counts as a change.
    if (JSON.stringify(position) !== JSON.stringify(seen?.position)) setSeen({ position, at: serverNow() });
  }

  useEffect(() => {
    if (!isInFront) return;
    shownLocations.add(sosId);
    return () => void shownLocations.delete(sosId);
  }, [sosId, isInFront]);

  usePolling({
    callApiFn: askHowTheyAre,
    params: sosId,
    pollingInterval: pauseMs,
    postApiCall(answer) {
      const now = performance.now();
      const isNews = JSON.stringify(answer) !== JSON.stringify(tracking);
      if (isNews) setNewsAt(now);
      // A changed answer passes 0. If the last change came at 10,000 ms and the same answer comes
      // at 25,000 ms, 15,000 is passed.
      setPauseMs(pauseAfter(isNews ? 0 : now - newsAt, POLL_MS, true));
      // For the rest of this call tracking is still the previous answer, and wasAlarm below relies
      // on that.
      setTracking(answer);
      if (answer.currentLocation) draw(answer.currentLocation);
      // Whoever is safe again stays on the screen: the follower reads that all is well,
      // and still sees where they are.
      const wasAlarm = [answer, tracking].some(one => one?.sosState === 'SosActive') || isShared(sosId);
      if (answer.status !== 'Resolved' || wasAlarm) return;
      showToast(followTexts.FollowedSharingEnded);
      goBack();
    },
    postApiCallError(error) {
      // Other errors leave the screen open with the last known position.
      if (isGone(error)) replace('EndInfoScreen', { mainTextKey: 'LocationSharingNotFound' });
    },
    forceRefetchDeps: [name],
    enable: isInFront,
  });
  // Until a position has come, recenter does nothing. Afterwards it moves the camera even if a
  // gesture has moved the map.
  return { tracking, seenAt: seen?.at, recenter: () => seen && centreOn(seen.position) };
}
