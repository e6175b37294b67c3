/*
 * Lets the rider pick who gets the live location: all usual contacts, a single one, or whoever
 * receives a link. Each choice passes through `shareOnceStarted`, which lets the request that
 * begins a sharing finish before others go on, and then through `shareWith`, which checks location
 * access, starts or extends the sharing and tells the result. The sheet reads the running sharing
 * and the keys of its followers from the store, so its buttons follow what has really been stored.
 */
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { selectEmergencyContacts } from '@/app/rider/user-selectors';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { getTranslationString, useTranslate } from '@/i18n/translate';
import { share } from '@/links/sharing/share-invite';
import {
  hasBackgroundLocationPermission,
  requestBackgroundLocationPermission,
  showGpsRequiredAlert,
} from '@/places/location/background-permission';
import { isGpsEnabled, isLocationPermissionGranted } from '@/places/location/location-permission';
import { standInPosition } from '@/places/location/mock-position';
import { EmergencyContactCard } from '../../contacts/EmergencyContactCard';
import { contactsSharingNow, sharingKeyOf } from '../../contacts/shares-now';
import { useSafetyStageReturn } from '../../contacts/use-safety-stage-return';
import { openTrustedContacts } from '../../open-safety-setup';
import { safetyTexts } from '../../safety-texts';
import { stopLocationSharing } from '../sharing-driver';
import { type Audience, startLocationSharing, watchStops } from '../start-sharing';
import { ShareWithButton } from './ShareWithButton';
import { sharingTexts as texts } from './sharing-texts';
import { tellIfNotShared } from './tell-if-not-shared';

/**
 * Asks for what is missing, and says what was refused. The service runs also without the background
 * permission, so who shares with more people isn't asked for that again.
 */
async function mayShareLocation() {
  if (standInPosition()) return true;
  // The alert tells the rider what is wrong; the undefined returned here makes `shareWith` end
  // without a toast of its own.
  if (!(await isGpsEnabled())) return void showGpsRequiredAlert();
  const isRunning = !!selectLocationSharingContext(store.getState());
  // The answer to this request isn't looked at. Whether sharing may go on depends on the plain
  // location permission below.
  if (!isRunning && !(await hasBackgroundLocationPermission()))
    await requestBackgroundLocationPermission({ explains: true });
  return isLocationPermissionGranted();
}

/**
 * Catches the failures of starting, so `starting` doesn't reject because of them and those waiting
 * for it get their turn.
 */
async function shareWith(audience: Audience, duration: number, isStopped: () => boolean) {
  try {
    if (!(await mayShareLocation())) return;
    // For a link, a sharing that already has a `trackingUrl` gives it back without a new tracking
    // request.
    const { trackingUrl } = await startLocationSharing({ ...audience, duration });
    if (audience.mode !== 'link') return showToast(texts.LocationShared, { tone: 'success' });
    const message = getTranslationString(texts.LiveLocationMessage, [trackingUrl]);
    const title = getTranslationString(safetyTexts.ShareLiveLocation);
    // Not awaited, since an open share dialog would otherwise keep the button loading and, for the
    // first sharing, hold up all requests that wait for `starting`.
    void tellIfNotShared(share({ title, message }, 'Failed to share the link:'));
  } catch {
    // When the sharing was ended in the meantime, the failure is what the rider asked for and
    // needs no message.
    if (!isStopped()) showToast(texts.SharingFailed, { tone: 'danger' });
  }
}

/** The request that starts the sharing. All others wait for it: they would start another one. */
let starting: Promise<void> | undefined;

async function shareOnceStarted(audience: Audience, duration: number) {
  // Taken before the wait, so that a stop during it also cancels this request.
  const isStopped = watchStops();
  // A loop, because a failed start hands the turn on. Say a link request fails while contacts A
  // and B wait: A wakes first, finds no sharing and becomes the new `starting`, and B has to wait
  // again. This holds only while nothing is awaited between here and the line that sets
  // `starting`.
  while (starting) await starting;
  if (isStopped()) return;
  // Read before the request, which itself stores a sharing. Requests that find one running may go
  // side by side.
  const isFirst = !selectLocationSharingContext(store.getState());
  const sharing = shareWith(audience, duration, isStopped);
  if (isFirst) starting = sharing;
  await sharing;
  // Only the request that set `starting` clears it; one that merely added a contact could
  // otherwise wipe the start of another.
  if (isFirst) starting = undefined;
}

/** Chooses who gets the live location. A sharing that is running keeps its own duration. */
export function LiveLocationSharingModal({ duration, onClose }: { duration: number; onClose(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  const contacts = useAppSelector(selectEmergencyContacts);
  const isSharing = !!useAppSelector(selectLocationSharingContext);
  const sharedKeys = useAppSelector(state => state.session.noRideLocationSharedContacts);
  // True while at least one usual contact isn't following yet: with three of them and two already
  // in `sharedKeys`, the button for all stays. The selector gives a boolean, so new arrays from
  // the filter don't cause renders.
  const hasUsualContacts = useAppSelector(state =>
    contactsSharingNow(state).some(contact => !sharedKeys.includes(sharingKeyOf(contact))),
  );
  // Two separate guards, so that each button shows its own loading state. The order between them
  // is kept by `shareOnceStarted`.
  const withAll = useOneAtATime();
  const withLink = useOneAtATime();
  const start = (audience: Audience) => shareOnceStarted(audience, duration);
  const { armContactsAdded, isAway } = useSafetyStageReturn('top');
  // Stands below all hooks, as React needs the same hooks to run in each render.
  if (isAway) return null;

  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="live-location-sharing" titleKey={texts.LiveLocationWithWhom}>
        <View>
          {contacts.map((contact, index) => {
            const isShared = sharedKeys.includes(sharingKeyOf(contact));
            return (
              <EmergencyContactCard
                key={contact.mobileNumber}
                title={contact.name}
                index={index}
                sharingStatus={isShared ? t(texts.LocationShared) : undefined}
                shareButton={
                  !isShared && (
                    <ShareWithButton
                      name={contact.name}
                      shareOnPress={() => start({ mode: 'contact', contact })}
                    />
                  )
                }
              />
            );
          })}
        </View>
        <View style={theme.style('gap-2')}>
          {hasUsualContacts && (
            <Button
              testID="share-location-all"
              textKey={texts.ShareWithAllContacts}
              isLoading={withAll.isRunning}
              onPress={() => withAll.run(() => start({ mode: 'all' }))}
            />
          )}
          {contacts.length === 0 && (
            <Button
              testID="share-location-add-contacts"
              textKey={safetyTexts.AddEmergencyContacts}
              onPress={() => {
                armContactsAdded();
                openTrustedContacts();
              }}
            />
          )}
          <Button
            testID="share-location-link"
            type="secondary"
            textKey={texts.ShareLink}
            prefix={<LineIcon name="link" size={18} />}
            isLoading={withLink.isRunning}
            onPress={() => withLink.run(() => start({ mode: 'link' }))}
          />
          {isSharing && (
            <Button
              testID="share-location-stop"
              type="secondary-danger"
              textKey={texts.StopSharing}
              onPress={() => {
                // The sheet doesn't wait for the stop, which clears the sharing in the store at
                // once and goes on telling the backend in the background, even without a
                // connection.
                onClose();
                void stopLocationSharing();
              }}
            />
          )}
        </View>
      </SheetFrame>
    </ShownSheet>
  );
}
