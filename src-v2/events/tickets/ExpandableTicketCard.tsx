/*
 * Draws one booking of the ticket list, either as a folded summary card or as the whole ticket
 * unfolded in its place. The details, the loading and the polling belong to the parent row, and
 * the card itself remembers only whether it is folded. Since it starts as expanded, a current
 * ticket switches from summary to ticket by itself once the parent passes its details. Folding
 * goes the other way in two steps: an animation runs first, and only its timer tells the card to
 * show the summary again. A press on the summary expands the card and hands the id to the parent,
 * which loads the details or opens a sheet.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import type { TicketBookingDetails } from '@/api/entities/transit/ticket-bookings';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Divider } from '@/design/lists/Divider';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Image } from '@/design/pictures/Image';
import { hapticEffect } from '@/design/press/haptics';
import { RNPressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { getMappedPlaceTypes } from '../catalogue/place-groups';
import { eventsTexts as texts } from '../events-texts';
import { formatTicketDate } from '../time/visit-time';
import { StatusBadge } from './StatusBadge';
import { TicketContent } from './TicketContent';
import { hasExpired, isCurrentTicket, type TicketListItem } from './ticket-list';

/**
 * The parent may pass no details at first, and the summary then stands in for the ticket. The two
 * callbacks differ in how loud they are: the parent tells the rider when a press fails to load,
 * while the silent load that the card starts by itself only logs a failure. Its result isn't used
 * here, hence the unknown.
 */
interface ExpandableTicketCardProps {
  item: TicketListItem;
  details: TicketBookingDetails | undefined;
  isLoading: boolean;
  isUnpaid: boolean;
  isPollingTicketStatus: boolean;
  onPress(id: string): void;
  getCachedTicketDetails(id: string): unknown;
}

/**
 * Shared by scale and offset, so that they move together. Critical damping for this mass and
 * stiffness would be 2 × √150, about 24.5. At 15 the card runs slightly past its goal before it
 * settles.
 */
const SPRING = { mass: 1, damping: 15, stiffness: 150 };
/**
 * Both the length of the fade and the delay of the timer that removes the ticket. Were the two to
 * differ, the ticket would vanish while still visible or leave an empty gap.
 */
const FOLDING_MS = 200;

/** A booking's summary. A current ticket unfolds in its place as soon as its details have come. */
export function ExpandableTicketCard({
  item,
  details,
  isLoading,
  isUnpaid,
  isPollingTicketStatus,
  onPress,
  getCachedTicketDetails,
}: ExpandableTicketCardProps) {
  const { handlers, animatedStyle } = useScaleAnimation();
  const isCurrent = isCurrentTicket(item);
  // Starts true even while there are no details, which is what lets a current ticket unfold
  // without a press. For a ticket that isn't current the value has no effect.
  const [isExpanded, setIsExpanded] = useState(true);
  // The parent makes this function anew on each render. As a plain dependency it would start the
  // effect, and so a request, again each time. The effect event calls the latest one without being
  // a dependency.
  const loadDetails = useEffectEvent(getCachedTicketDetails);
  // A ticket that the device has kept is asked for again once the list has come.
  useEffect(() => {
    // Depends on the item as an object, not on its id. When the list's answer replaces the kept
    // tickets, the row stays mounted under the same id but gets a new object, and that starts the
    // load again.
    if (isCurrentTicket(item)) loadDetails(item.id);
  }, [item]);

  // The hooks stand above this return, since their number must not change between the folded and
  // the unfolded state.
  if (isCurrent && isExpanded && details) {
    return (
      <UnfoldedTicket
        ticketDetails={details}
        isPollingTicketStatus={isPollingTicketStatus}
        onFolded={() => setIsExpanded(false)}
      />
    );
  }
  // Expanding comes before the load. A folded ticket whose details are known opens at once, and
  // one without details opens when they arrive. A ticket that isn't current stays a summary here,
  // and its parent opens the sheet.
  function press() {
    hapticEffect('selection');
    setIsExpanded(true);
    onPress(item.id);
  }
  return (
    <RNPressable role="button" testID="Card_View" {...handlers} onPress={press}>
      <Animated.View style={animatedStyle}>
        {/* The details are newer than the list: a pending booking may have been settled since. */}
        <TicketSummaryCard
          ticket={{ ...item, status: details?.status ?? item.status }}
          isLoading={isLoading}
          isUnpaid={isUnpaid}
        />
      </Animated.View>
    </RNPressable>
  );
}

/**
 * Mounted anew for each unfolding, so it begins with the entry animation. Nothing sets the folding
 * state back to false: once begun, a folding runs to its end, and further presses on the button
 * change nothing.
 */
function UnfoldedTicket({ onFolded, ...ticket }: Parameters<typeof TicketContent>[0] & { onFolded(): void }) {
  const theme = useTheme();
  const t = useTranslate();
  const [isFolding, setIsFolding] = useState(false);
  // The ticket enters 50 points too low and fully transparent. Its scale already is 1, so that it
  // changes only on the way out, to 0.95.
  const [scale, offset, opacity] = [useSharedValue(1), useSharedValue(50), useSharedValue(0)];
  const moving = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }, { translateY: offset.get() }],
  }));
  // The parent passes a new arrow function on each render, for instance when a poll brings
  // details. As a dependency it would clear the timer and start it again in the middle of a
  // folding.
  const folded = useEffectEvent(onFolded);
  // Runs once on mounting for the entry and once more when folding begins, with the goals swapped:
  // opacity goes to 1 in 300 ms, or to 0 in 200 ms.
  useEffect(() => {
    scale.set(withSpring(isFolding ? 0.95 : 1, SPRING));
    offset.set(withSpring(isFolding ? 50 : 0, SPRING));
    opacity.set(withTiming(isFolding ? 0 : 1, { duration: isFolding ? FOLDING_MS : 300 }));
    if (!isFolding) return;
    // The springs may still be moving at this moment, but the fade has ended, so the swap to the
    // summary isn't seen as a cut. The cleanup keeps the callback from running after the ticket
    // has left the screen.
    const timer = setTimeout(() => folded(), FOLDING_MS);
    return () => clearTimeout(timer);
  }, [isFolding, scale, offset, opacity]);

  return (
    <Animated.View style={[theme.style('gap-2 pb-2'), moving]}>
      <View style={theme.style('items-center')}>
        <RoundButton
          testID="Ticket_View"
          ground="surface"
          accessibilityLabel={t(texts.ViewTicketDetails)}
          onPress={() => setIsFolding(true)}
        >
          <LineIcon name="chevron-up" size={18} />
        </RoundButton>
      </View>
      <TicketContent {...ticket} />
    </Animated.View>
  );
}

interface SummaryProps extends Pick<ExpandableTicketCardProps, 'isLoading' | 'isUnpaid'> {
  ticket: TicketListItem;
}

/**
 * While a press is loading, the spinner takes the place of the badge. The expiry is worked out
 * from the booking's real status, not from the unpaid mark, and the badge lets expiry win over
 * both.
 */
function TicketSummaryCard({ ticket, isLoading, isUnpaid }: SummaryProps) {
  const theme = useTheme();
  const { iconUrl, placeType, placeName, passengerCategory, status, date, totalPrice } = ticket;
  return (
    <View style={theme.style('gap-3 p-4 rounded-3xl bg-surface')}>
      <View style={theme.style('flex-row gap-3')}>
        <Image
          aria-hidden
          image={iconUrl}
          resizeMode="cover"
          style={{ width: 72, height: 72, borderRadius: 16 }}
        />
        <View style={theme.style('flex-1 gap-0.5')}>
          <View style={theme.style('flex-row flex-wrap items-center justify-between gap-1')}>
            <Text textWithoutTranslation={getMappedPlaceTypes(placeType)} type="body-7" tone="muted" />
            {isLoading ? (
              <ActivityIndicator color={theme.muted} />
            ) : (
              <StatusBadge status={isUnpaid ? 'NotPaid' : status} isExpired={hasExpired(status, date)} />
            )}
          </View>
          <Text textWithoutTranslation={placeName} type="callout" numberOfLines={2} />
          <Text textWithoutTranslation={passengerCategory} type="body-4" tone="muted" numberOfLines={1} />
        </View>
      </View>
      <Divider type="dashed" />
      <View style={theme.style('flex-row justify-between')}>
        <Text textWithoutTranslation={formatTicketDate(date)} type="body-1" />
        <Text textWithoutTranslation={amountText(totalPrice)} type="callout-2" />
      </View>
    </View>
  );
}
