/*
 * Shows a row that names the zone the rider stands in and opens the walk to their pickup. It
 * depends on where the rider is now and not on a searched pickup, and it stays away when no gate
 * of the zone has steps. A press hands over the zone with just the gates that have steps.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { openWayToPickup, useGatesWithSteps } from './gate-directions';
import { gateTexts } from './gate-texts';

/**
 * For a rider who stands in an airport or a station: leads to the gate where their
 * ride comes, or to the nearest one.
 */
export function ZoneDirectionsRow() {
  const theme = useTheme();
  const here = useAppSelector(({ session }) => session.currentLocation);
  const zone = here?.specialLocation;
  // The hook has to run before the early return below, so outside a zone it is given an empty
  // list.
  const gates = useGatesWithSteps(zone?.gatesInfo ?? [], here);
  if (!zone || gates.length === 0) return null;
  return (
    <Pressable
      testID="home_pickup_instructions"
      eventName="home_pickup_instructions"
      accessibilityRole="button"
      onPress={() =>
        openWayToPickup(
          zone,
          gates.map(({ gate }) => gate),
        )
      }
      style={theme.style('flex-row items-center gap-3 mx-5 mb-3 p-3 rounded-2xl bg-successSoft')}
    >
      <View style={theme.style('w-10 h-10 rounded-full bg-surface items-center justify-center')}>
        <LineIcon name="navigation" size={20} color={theme.success} />
      </View>
      <View style={theme.style('flex-1')}>
        <Text textKey={gateTexts.FindYourPickupPoint} type="callout-1" />
        <Text textWithoutTranslation={zone.locationName} type="body-4" tone="muted" numberOfLines={1} />
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.muted} />
    </Pressable>
  );
}
