/*
 * Draws a shuttle trip as a card that can be pressed as a whole. The arrival is split over an
 * upper part with the times and a lower one with vehicle, shuttle and seats, and the same arrival
 * is also put into one spoken sentence. Drawn and spoken text share `timesOf` and `etaOf`, so they
 * can't tell different things. The route's tag is looked up in the app config and appears in both.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { twoDigits } from '@/app/time/date-texts';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Image } from '@/design/pictures/Image';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import type { PremiumBusArrival } from '../../booking/premium/premium-slots';
import { shuttleTexts as texts } from '../shuttle-texts';
import { type RouteTagBadge, resolveRouteTagBadge } from './route-tag';

/** Every card has it, so a list knows where each begins before it has drawn one. */
export const SHUTTLE_TRIP_CARD_HEIGHT = 140;

/**
 * Fixed colours for the bar between the two times and the arrow on it. They don't follow the
 * theme.
 */
const BAR_YELLOW = '#FFE35A';
const BAR_INK = '#262527';

/** "07:30AM" */
export const clockText = (time = '', meridiem = '') => time + meridiem;

/**
 * A missing time or meridiem counts as empty text, so the card never shows "undefined".
 */
export const timesOf = ({ startTime, startMeridiem, endTime, endMeridiem }: PremiumBusArrival) => ({
  pickupTime: clockText(startTime, startMeridiem),
  dropTime: clockText(endTime, endMeridiem),
});

/** A live shuttle tells how long it takes to the rider's stop until it has passed. */
const etaOf = ({ eta, isLive, status }: PremiumBusArrival) => (isLive && status !== 'busCrossed' ? eta : '');

/**
 * Picks the sentence and its values. The values are filled in by position, so their order here
 * must match the texts.
 */
function spokenTrip(arrival: PremiumBusArrival): [DefinedTextKey, (string | number)[]] {
  const { pickupTime, dropTime } = timesOf(arrival);
  const { seats, busTagNumber } = arrival;
  const eta = etaOf(arrival);
  // Without an ETA the seats move up a place: pickup, drop, "5 min", 12 becomes pickup, drop, 12.
  // That is why there are separate texts with and without it.
  const start = [pickupTime, dropTime, ...(eta ? [eta] : []), seats];
  if (busTagNumber) {
    // The shuttle's number comes last, so adding it doesn't shift the values before it.
    const key = eta ? texts.ShuttleTripCardA11y : texts.ShuttleTripCardNoEtaA11y;
    return [key, [...start, busTagNumber]];
  }
  return [eta ? texts.ShuttleTripCardNoVehicleA11y : texts.ShuttleTripCardNoEtaNoVehicleA11y, start];
}

/**
 * Both times arrive ready to show. The badge is undefined for a route without a tag to show.
 */
interface TimesProps {
  pickupTime: string;
  dropTime: string;
  badge?: RouteTagBadge;
}

/**
 * The badge's label stands between the two headings and may shrink to three quarters of its size
 * before it is cut. Its icon, if there is one, takes the arrow's place on the bar. The bar is
 * hidden from screen readers, as it says nothing that the times don't.
 */
function ShuttleTripTimesSection({ pickupTime, dropTime, badge }: TimesProps) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-1')}>
      <View style={theme.style('flex-row items-center justify-between gap-3')}>
        <Text textKey={texts.ShuttlePickup} type="sub-body-500" tone="muted" />
        {badge && (
          <Text
            textWithoutTranslation={badge.label}
            type="sub-body-700"
            tone="muted"
            numberOfLines={1}
            adjustsFontSizeToFit
            minimumFontScale={0.75}
          />
        )}
        <Text textKey={texts.ShuttleDrop} type="sub-body-500" tone="muted" />
      </View>
      <View style={theme.style('flex-row items-center gap-4')}>
        <Text textWithoutTranslation={pickupTime} type="callout" numberOfLines={1} />
        <View
          aria-hidden
          style={[
            theme.style('flex-1 h-[18px] items-center justify-center rounded-full'),
            { backgroundColor: BAR_YELLOW },
          ]}
        >
          {badge?.icon ? (
            <View style={theme.style('w-9 h-[22px] p-0.5 items-center justify-center rounded-full bg-white')}>
              <Image image={badge.icon} style={{ width: 30, height: 18 }} />
            </View>
          ) : (
            <LineIcon name="arrow-right" size={14} color={BAR_INK} />
          )}
        </View>
        <Text textWithoutTranslation={dropTime} type="callout" numberOfLines={1} />
      </View>
    </View>
  );
}

/**
 * An empty `eta` leaves out the pill but not the bus. The picture is positioned absolutely and
 * reaches below this box, where the card's `overflow-hidden` cuts it off, so it adds nothing to
 * the height. `pointerEvents="none"` lets a press on it reach the card.
 */
function ShuttleTripVehicleSection({ eta }: { eta: string }) {
  const theme = useTheme();
  return (
    <View pointerEvents="none" style={theme.style('flex-1.5 h-12 items-center justify-end')}>
      <View aria-hidden style={theme.style('absolute -bottom-5 w-30 h-[70px]')}>
        <DrawnPicture name="premiumBus" />
      </View>
      {!!eta && (
        <View
          style={[
            theme.style('flex-row items-center gap-1.5 px-2.5 h-6 rounded-full bg-surface'),
            floatingShadow,
          ]}
        >
          <View style={theme.style('w-[7px] h-[7px] rounded-full bg-success')} />
          <Text textWithoutTranslation={eta} type="sub-body-700" tone="success" numberOfLines={1} />
        </View>
      )}
    </View>
  );
}

/**
 * The outer columns have equal shares, so the bus stays in the middle however long the number is.
 * The colour of the seat dot comes with the arrival and isn't worked out here.
 */
function ShuttleTripFactsSection({ arrival }: { arrival: PremiumBusArrival }) {
  const theme = useTheme();
  const { busTagNumber, seats, seatColor } = arrival;
  return (
    <View style={theme.style('flex-row items-start gap-1')}>
      <View style={theme.style('flex-1 gap-0.5')}>
        <Text textKey={texts.ShuttleNo} type="sub-body-500" tone="muted" numberOfLines={1} />
        <Text textWithoutTranslation={busTagNumber} type="callout-1" numberOfLines={1} />
      </View>
      <ShuttleTripVehicleSection eta={etaOf(arrival)} />
      <View style={theme.style('flex-1 gap-0.5 items-end')}>
        <Text textKey={texts.SeatsLeft} type="sub-body-500" tone="muted" numberOfLines={1} />
        <View style={theme.style('flex-row items-center gap-1.5')}>
          <View style={[theme.style('w-2 h-2 rounded-full'), { backgroundColor: seatColor }]} />
          <Text textWithoutTranslation={twoDigits(seats)} type="callout-1" />
        </View>
      </View>
    </View>
  );
}

/**
 * The parent holds the selection. `isSelected` only changes the border's colour and what screen
 * readers are told.
 */
interface ShuttleTripCardProps {
  arrival: PremiumBusArrival;
  isSelected?: boolean;
  disabled?: boolean;
  /** Said on the card in place of the route's tag. */
  onPress(): void;
}

/** One shuttle trip to choose: its times, its seats, and how far away the shuttle is. */
export function ShuttleTripCard({ arrival, isSelected, disabled, onPress }: ShuttleTripCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  const badges = useAppSelector(state => selectAppConfig(state).flowConfig.shuttleRouteTagBadges);
  // Undefined when the tag has no badge to show; the card then has no label, keeps the plain arrow
  // and is spoken without the tag.
  const badge = resolveRouteTagBadge(arrival.routeTag, badges);
  // The label replaces what a screen reader would gather from the separate texts, so a fact added
  // to the card must be added to `spokenTrip` as well.
  const trip = t(...spokenTrip(arrival));
  // The border is 2 wide whether selected or not, so selecting a card doesn't shift its contents.
  // The height is fixed, because lists reckon with SHUTTLE_TRIP_CARD_HEIGHT: content that grows is
  // cut off and doesn't stretch the card.
  return (
    <ScalePressable
      testID={`shuttle-trip-${arrival.id}`}
      eventName="shuttle-trip-card"
      eventProps={{ arrivalId: arrival.id }}
      accessibilityLabel={badge ? `${badge.a11yLabel}, ${trip}` : trip}
      aria-pressed={isSelected}
      disabled={disabled}
      onPress={onPress}
      style={[
        theme.style(
          'gap-5 px-4 pt-4 overflow-hidden rounded-[22px] border-2 bg-surface',
          isSelected ? 'border-info' : 'border-line',
        ),
        { height: SHUTTLE_TRIP_CARD_HEIGHT },
      ]}
    >
      <ShuttleTripTimesSection {...timesOf(arrival)} badge={badge} />
      <ShuttleTripFactsSection arrival={arrival} />
    </ScalePressable>
  );
}
