import { View } from 'react-native';
import { selectRider } from '@/app/rider/user-selectors';
import { type LocationObject, latLongOf } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { formatDistance } from '@/i18n/formats/distance';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { isPickupOfRider } from '@/places/search/steps/pickup-of-rider';
import { selectMultimodalProps } from '../journey-leg';
import { onEditPickupClick, selectCanChange } from './changes/change-rules';

const texts = defineTexts({ YourPickupIsFarFromYou: 'Your pickup is {0} from you' });

const FAR_METRES = 100;
const GOOD_ACCURACY_METRES = 50;
/** A rider who walks isn't told each step. */
const STEP_METRES = 10;

/** How far the rider is from a pickup, if that is worth a word. */
function metresFrom(state: AppState, pickup: LocationObject | null | undefined) {
  const { coords } = selectCurrentLocationCoords(state) ?? {};
  const there = latLongOf(pickup);
  if (!coords || !there || (coords.accuracy ?? 0) > GOOD_ACCURACY_METRES) return undefined;
  const metres = distanceMetres(fromLatLng(coords), there);
  return metres > FAR_METRES ? Math.round(metres / STEP_METRES) * STEP_METRES : undefined;
}

/**
 * The pickup was where the phone believed to be, or where a journey was
 * planned: nobody has chosen it by hand.
 */
function selectFarPickupOfSearch(state: AppState) {
  const isOpen = isPickupOfRider(state.session) || !!selectMultimodalProps(state);
  return isOpen ? metresFrom(state, state.session.searchedSource) : undefined;
}

function selectFarPickupOfRide(state: AppState, bookingId: string) {
  const { bookedSource, isPickupMoved } = selectBookingWithId(state, bookingId);
  const followedRider = !!selectRider(state).rideSearches[bookingId]?.wishes?.pickupFollowsRider;
  const isOpen = !isPickupMoved && (followedRider || !!selectMultimodalProps(state, bookingId));
  return isOpen && !bookedSource?.gateInfo && selectCanChange(state, bookingId, 'pickup')
    ? metresFrom(state, bookedSource)
    : undefined;
}

function FarPickup({ metres, onPress }: { metres: number; onPress?(): void }) {
  const theme = useTheme();
  const line = (
    <View
      aria-live="polite"
      style={theme.style('flex-row items-center gap-2 p-3 rounded-2xl bg-warningSoft')}
    >
      <LineIcon name="pin" size={18} color={theme.warning} />
      <Text
        textKey={texts.YourPickupIsFarFromYou}
        args={[formatDistance(metres)]}
        type="body-1"
        style={theme.style('flex-1')}
      />
      {onPress && <LineIcon name="chevron-right" size={18} color={theme.muted} />}
    </View>
  );
  return onPress ? (
    <Pressable testID="far-pickup" eventName="far-pickup" accessibilityRole="button" onPress={onPress}>
      {line}
    </Pressable>
  ) : (
    line
  );
}

/** Drivers are asked to a pickup that turns out to be away from the rider. */
export function FarPickupOfSearch() {
  const metres = useAppSelector(selectFarPickupOfSearch);
  return metres === undefined ? null : <FarPickup metres={metres} />;
}

/** The same once a driver is on the way there: a press leads to the change of pickup. */
export function FarPickupOfRide({ bookingId }: { bookingId: string }) {
  const metres = useAppSelector(state => selectFarPickupOfRide(state, bookingId));
  return metres === undefined ? null : (
    <FarPickup metres={metres} onPress={() => onEditPickupClick(bookingId)} />
  );
}
