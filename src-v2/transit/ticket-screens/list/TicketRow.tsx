/*
 * Shows things that the rider holds as rows of one line each. HeldRow is the plain row and knows
 * nothing of journeys; TicketRow works out the icon and the detail from a journey and passes them
 * on to it. TicketRow also takes itself off the screen when its ticket is no longer good, so a
 * list of rows needn't filter by time.
 */
import { View } from 'react-native';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { formatDayAndClock } from '@/i18n/formats/dates';
import { useTextFrom } from '@/i18n/translate';
import { sortLegs } from '../../legs/connected-legs';
import { transitLegsOf } from '../../legs/leg-extras';
import { ModeTile } from '../../modes/ModeIcon';
import { mapModeToTransitType, type TransitType } from '../../modes/modes';
import { departureOf, ticketEndsOf } from '../../tickets/order-of-use';
import { getTicketStatus, isTicketGood } from '../../tickets/ticket-status';
import { useIsTripLeft } from '../../tickets/use-left-trip';

interface HeldRowProps {
  /** Without a mode of travel, it is a ticket for a place or an event. */
  type?: TransitType;
  textKey: TextKey;
  /**
   * Shown as it is, without translation, so the caller has to pass it in the rider's language
   * already.
   */
  detail: string;
  id: string;
  onPress(): void;
}

/** Something that the rider has bought, in one line that leads to it. */
export function HeldRow({ type, textKey, detail, id, onPress }: HeldRowProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={id}
      eventName="held-ticket"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style(
        'min-h-16 flex-row items-center gap-3 px-4 py-3 rounded-2xl border border-line bg-surface',
      )}
    >
      {type ? <ModeTile type={type} /> : <LineIcon name="ticket" size={24} />}
      <View style={theme.style('flex-1')}>
        <Text textKey={textKey} type="callout-2" />
        <Text textWithoutTranslation={detail} type="body-4" tone="muted" numberOfLines={1} />
      </View>
      <LineIcon name="chevron-right" size={20} />
    </Pressable>
  );
}

/**
 * Leaves out type and detail, which TicketRow derives from the journey, so a caller can't pass
 * ones that contradict it.
 */
interface TicketRowProps extends Pick<HeldRowProps, 'textKey' | 'id' | 'onPress'> {
  journey: JourneyInfoResp;
}

/** A ticket from the device. It goes when it runs out. */
export function TicketRow({ journey, ...row }: TicketRowProps) {
  // Asked again each second, since a ticket runs out by the clock, without new data to cause a
  // render.
  const isGood = useEachSecond(() => isTicketGood(getTicketStatus(journey)));
  // The first ride alone gives the icon, also for a journey with several modes. Without any ride
  // it is the bus.
  const [ride] = transitLegsOf(sortLegs(journey.legs));
  const departure = useIsTripLeft(journey) ? undefined : departureOf(journey);
  const leaves = useTextFrom(() => (departure ? formatDayAndClock(departure) : ''));
  // Has to stay below all the hooks: React needs the same hooks in the same order at each render,
  // also in the one where the ticket runs out.
  if (!isGood) return null;
  // Empty parts are dropped before each join, so no separator is left hanging. With a departure it
  // reads like "time · A → B", and once the trip has left just "A → B".
  return (
    <HeldRow
      {...row}
      type={mapModeToTransitType(ride?.travelMode ?? 'Bus')}
      detail={[leaves, ticketEndsOf(journey).filter(Boolean).join(' → ')].filter(Boolean).join(' · ')}
    />
  );
}
