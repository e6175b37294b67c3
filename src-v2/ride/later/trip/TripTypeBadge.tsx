/*
 * Marks a scheduled ride that isn't one way with a small coloured badge. `RideTypeBadge` chooses
 * by the type of the ride and translates the label, or leaves that to `RentalCard`, and
 * `TripTypeBadge` draws what it is given.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { ScheduledRideType } from '../../shared/ride-kind';

const texts = defineTexts({ Rental: 'Rental', OutOfTownTrip: 'Out of town' });

interface BadgeProps {
  label: string;
  /**
   * It isn't tinted by `colors`, so whoever passes it has to give it the colour of the label.
   */
  icon: ReactNode;
  /** The badge is as wide as its label, which stays on one line. */
  hugLabel?: boolean;
  /** The colours of the badge and of its label. */
  colors?: readonly [fill: string, label: string];
}

/**
 * Without `hugLabel` the badge grows to 120 at most and a longer label wraps to a second line.
 * With it the badge doesn't shrink in a crowded row. `alignSelf` keeps it from stretching across
 * its parent.
 */
function TripTypeBadge({ label, icon, hugLabel, colors = ['#1C71EF', '#FFFFFF'] }: BadgeProps) {
  const [backgroundColor, color] = colors;
  return (
    <View
      style={[
        tailwind.style('flex-row items-center gap-1 px-2 py-1 rounded-lg'),
        { backgroundColor, alignSelf: 'flex-start' },
        hugLabel ? { flexShrink: 0 } : { maxWidth: 120 },
      ]}
    >
      {icon}
      <Text
        textWithoutTranslation={label}
        type="body-6"
        numberOfLines={hugLabel ? 1 : 2}
        style={{ color, flexShrink: 1 }}
      />
    </View>
  );
}

function RentalCard() {
  const t = useTranslate();
  const icon = <LineIcon name="clock" size={14} color="#000000" />;
  return <TripTypeBadge label={t(texts.Rental)} icon={icon} colors={['#F5B63B', '#000000']} />;
}

/** Tells a rental and a trip out of town from an ordinary ride. */
export function RideTypeBadge({ rideType }: { rideType: ScheduledRideType }) {
  const t = useTranslate();
  if (rideType === ScheduledRideType.OneWay) return null;
  if (rideType === ScheduledRideType.Rental) return <RentalCard />;
  // Every type that isn't handled above ends up here, so a new one would be shown as out of town,
  // too.
  const icon = <LineIcon name="map" size={14} color="#FFFFFF" />;
  return <TripTypeBadge label={t(texts.OutOfTownTrip)} icon={icon} hugLabel />;
}
