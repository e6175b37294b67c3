/*
 * Lays the pickup's controls and a panel at the bottom over a map with the id ConfirmPickupMap.
 * The wrappers around them are box-none: they take no touches themselves, so a drag beside the
 * button or above the panel can reach what lies behind.
 */
import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';
import { sheetShadow } from '@/design/tokens/shadows';
import { MapProvider } from '@/maps/MapProvider';
import { ConfirmPickupRecenterButton } from '@/places/confirm-pickup/ConfirmPickupRecenterButton';
import { NavigationButtonOverlay } from '../../map/NavigationButtonOverlay';
import { ConfirmPickupStage } from '../../sheet/ConfirmPickupStage';
import { useStageScreen } from './use-stage-screen';

/** The pin of the pickup over a map of its own, for a ride that begins at the transit home. */
export function ConfirmPickupScreen() {
  const theme = useTheme();
  // Called before the early return, as it also moves on to another screen when the stage changes.
  // It gives false for the steps "close" and "close all", for instance when the stage turns to
  // Home.
  if (!useStageScreen('confirmPickupScreen')) return null;
  return (
    <View style={theme.style('flex-1 bg-page')}>
      <MapProvider mapId="ConfirmPickupMap">
        <View pointerEvents="box-none" style={theme.style('flex-1 justify-end')}>
          <View pointerEvents="box-none" style={theme.style('px-4 pb-3')}>
            <ConfirmPickupRecenterButton />
          </View>
          <View style={[theme.style('bg-surface rounded-t-3xl pt-3'), sheetShadow]}>
            <ConfirmPickupStage />
          </View>
        </View>
        <NavigationButtonOverlay />
      </MapProvider>
    </View>
  );
}
