/*
 * Shows a running location sharing on a map, together with the contacts who follow it and the
 * buttons to share with more people or to stop. `LiveLocationScreen` supplies the map, and the
 * panel inside it takes the sharing, the contacts and the shared keys from the store, so it needs
 * no props. The stop button closes nothing by itself: the panel goes back once the sharing context
 * is gone from the store.
 */
import { useIsFocused } from '@react-navigation/native';
import { use, useEffect, useState } from 'react';
import { View } from 'react-native';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { goBack } from '@/app/routes/navigate';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { MapProvider } from '@/maps/MapProvider';
import { MapContext } from '@/maps/map-context';
import { locationService } from '@/platform/location/location-service';
import { EmergencyContactCard } from '../../contacts/EmergencyContactCard';
import { dialableNumberOf, sharingKeyOf } from '../../contacts/shares-now';
import { useSosChatSessions } from '../../contacts/use-sos-chat-sessions';
import { MapWithPanel } from '../../parts/MapWithPanel';
import { SafetyCard } from '../../parts/SafetyCard';
import { safetyTexts } from '../../safety-texts';
import { recentPosition } from '../../sos/sos-position';
import { silenceWords, useIsLocating, useSilence } from '../position-news';
import { stopLocationSharing } from '../sharing-driver';
import { LiveLocationSharingModal } from './LiveLocationSharingModal';
import { sharingTexts as texts } from './sharing-texts';
import { useSharingStatus } from './use-live-location-sheets';

function LiveLocationSharingPanel() {
  const theme = useTheme();
  // Reads the map from the provider above, so the panel must stay a component of its own, rendered
  // inside `MapProvider`.
  const { mapRef } = use(MapContext);
  const context = useAppSelector(selectLocationSharingContext);
  const sharedKeys = useAppSelector(state => state.session.noRideLocationSharedContacts);
  const contacts = useAppSelector(selectEmergencyContacts);
  const status = useSharingStatus();
  const silence = useSilence();
  const own = locationService.outlivesApp
    ? safetyTexts.SharingYourLiveLocation
    : safetyTexts.KeepThisPageOpen;
  const isLocating = useIsLocating();
  // Silence comes first: its words replace both the locating text and the platform's own, and the
  // same value turns the tone to a warning and hides the status below.
  const words = silence ? silenceWords(silence) : { textKey: isLocating ? safetyTexts.SosLocating : own };
  const { chatWith, chatSheet } = useSosChatSessions(context?.sosId);
  const [isAdding, setIsAdding] = useState(false);
  // Filtering keeps the order and the very objects of `contacts`, on which `indexOf` below relies.
  // A shared key that matches no contact gives no row, and without any match the link-only text
  // shows.
  const followers = contacts.filter(contact => sharedKeys.includes(sharingKeyOf(contact)));

  // Waits for focus, since going back while another screen is on top could close that one instead.
  // `useIsFocused` has to stay the first operand: behind `!context` some renders would skip the
  // hook.
  const hasEnded = useIsFocused() && !context;
  useEffect(() => {
    if (hasEnded) goBack();
  }, [hasEnded]);

  // Without a recent position the spread adds nothing and just the zoom is asked for. Before the
  // map is there, a press does nothing.
  const recenter = () => mapRef.current?.animateCamera({ ...recentPosition(), zoom: 15, duration: 500 });
  return (
    <MapWithPanel
      testID="live-location"
      onBack={goBack}
      recenter={{ testID: 'recenter-button-live-location', onPress: recenter }}
    >
      <View>
        <Text textKey={texts.LiveLocationTitle} type="title-3" accessibilityRole="header" />
        <Text {...words} type="body" tone={silence ? 'warning' : 'muted'} />
      </View>
      <SafetyCard>
        {followers.map(contact => (
          <EmergencyContactCard
            key={contact.mobileNumber}
            title={contact.name}
            mobileNumber={dialableNumberOf(contact)}
            index={contacts.indexOf(contact)}
            sharingStatus={silence ? undefined : status}
            chat={chatWith(contact)}
          />
        ))}
        {followers.length === 0 && (
          <View style={theme.style('py-2')}>
            <Text textKey={texts.LiveLocationLinkOnly} type="body" />
            {!silence && <Text textWithoutTranslation={status} type="body-5" tone="success" />}
          </View>
        )}
      </SafetyCard>
      <View style={theme.style('gap-2')}>
        <Button testID="live-location-more" textKey={texts.ShareWithMore} onPress={() => setIsAdding(true)} />
        <Button
          testID="live-location-stop"
          type="secondary-danger"
          textKey={texts.StopSharing}
          onPress={stopLocationSharing}
        />
      </View>
      {isAdding && context && (
        <LiveLocationSharingModal duration={context.duration} onClose={() => setIsAdding(false)} />
      )}
      {chatSheet}
    </MapWithPanel>
  );
}

/** The running sharing: where the rider is, who sees it, and for how long. */
export function LiveLocationScreen() {
  // Read once, when the screen mounts, so later renders keep the same starting point.
  const [start] = useState(() => recentPosition());
  return (
    <View style={{ flex: 1 }}>
      <MapProvider
        mapId="MapLiveLocation"
        initialCoordinate={start && { latitude: start.lat, longitude: start.lon }}
      >
        <LiveLocationSharingPanel />
      </MapProvider>
    </View>
  );
}
