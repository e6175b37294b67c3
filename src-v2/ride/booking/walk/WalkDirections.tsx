/*
 * Draws the way on foot as a card or as a pill, and opens directions for its leg when pressed. The
 * pickup card gets its leg and handler from its parent. The destination card and the pill take a
 * booking id and ask `useWalkNavigation` themselves, drawing nothing as long as it has no leg for
 * them.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { useTranslate } from '@/i18n/translate';
import { WalkingFigure } from '../../search/walk/WalkingFigure';
import type { WalkLeg } from '../../search/walk/walk-legs';
import { walkTexts } from '../../search/walk/walk-texts';
import { useWalkNavigation } from './use-walk-navigation';

/**
 * The {0} is filled with the length of the leg, already formatted with its unit.
 */
const texts = defineTexts({
  WalkToThePickup: 'Walk {0} to the pickup',
  WalkToTheDestination: 'Walk {0} to your destination',
});

interface WalkCardProps {
  testID: string;
  leg: WalkLeg;
  titleKey: TextKey;
  subtitleKey: TextKey;
  onPress(leg: WalkLeg): void;
}

/**
 * Used for the card's subtitle and the pill's hint, so both word the same walk alike.
 */
const lengthOf = ({ distanceMeters }: WalkLeg) => formatDistanceWithUnit(distanceMeters, 'Meter');

/**
 * The shared layout of both cards. It hands its own leg to `onPress`, so one `openDirections`
 * serves whichever walk is shown. The `testID` is also the event name, so renaming it changes what
 * is reported as well as what tests look for.
 */
function WalkDirectionsCard({ testID, leg, titleKey, subtitleKey, onPress }: WalkCardProps) {
  const theme = useTheme();
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="button"
      onPress={() => onPress(leg)}
      style={theme.style('flex-row items-center gap-3 p-3 rounded-2xl bg-accentSoft')}
    >
      <View style={theme.style('w-10 h-10 rounded-full bg-surface items-center justify-center')}>
        <WalkingFigure color={theme.text} />
      </View>
      <View style={theme.style('flex-1')}>
        <Text textKey={titleKey} type="subhead-3" />
        <Text textKey={subtitleKey} args={[lengthOf(leg)]} type="body-4" tone="muted" />
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.muted} />
    </Pressable>
  );
}

/**
 * The props are spread last, but their type admits only `leg` and `onPress`, so typed callers
 * can't replace the texts or the id.
 */
export const WalkToPickupCard = (card: Pick<WalkCardProps, 'leg' | 'onPress'>) => (
  <WalkDirectionsCard
    testID="walk-to-pickup"
    titleKey={walkTexts.SeeDirectionsToPickup}
    subtitleKey={texts.WalkToThePickup}
    {...card}
  />
);

/** After a ride that has ended short of the destination. */
export function WalkToDestinationCard({ bookingId }: { bookingId: string }) {
  const { fromDrop, openDirections } = useWalkNavigation(bookingId);
  // A ride without a walk has no such leg, so callers can place the card without checking first.
  if (!fromDrop) return null;
  return (
    <WalkDirectionsCard
      testID="walk-to-destination"
      leg={fromDrop}
      titleKey={walkTexts.SeeDirectionsToDestination}
      subtitleKey={texts.WalkToTheDestination}
      onPress={openDirections}
    />
  );
}

/** The walk card as a pill over the map, while the driver comes. */
export function WalkToPickupButton({ bookingId }: { bookingId: string }) {
  const theme = useTheme();
  const t = useTranslate();
  const { toPickup, openDirections } = useWalkNavigation(bookingId);
  if (!toPickup) return null;
  // The pill shows no distance, so the length of the walk is given in the accessibility hint
  // instead.
  return (
    <Pressable
      testID="walk-to-pickup-button"
      eventName="walk-to-pickup-button"
      accessibilityRole="button"
      accessibilityHint={t(texts.WalkToThePickup, [lengthOf(toPickup)])}
      onPress={() => openDirections(toPickup)}
      style={[theme.style('flex-row items-center gap-1.5 h-11 px-4 rounded-full bg-surface'), floatingShadow]}
    >
      <WalkingFigure color={theme.text} />
      <Text textKey={walkTexts.SeeDirectionsToPickup} type="body-1" numberOfLines={1} />
    </Pressable>
  );
}
