/*
 * Places a round button just above the ticket's sheet. The sheet's shared position drives both its
 * offset and its opacity, and a press moves the map that MapContext holds.
 */
import { use } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useAppStore } from '@/app/store/hooks';
import { useConfigContext } from '@/config/ui-config/ConfigProvider';
import { Button } from '@/design/button/Button';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { TargetIcon } from '@/maps/controls/TargetIcon';
import { MapContext } from '@/maps/map-context';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import { SHUTTLE_TICKET_RECENTER_GAP, SHUTTLE_TICKET_SHEET_TOP_GUTTER } from '../ticket/ticket-layout';
import { selectShuttleLiveVehicle } from '../tracking/shuttle-tracking-slice';
import type { BookedShuttle } from '../tracking/use-tracked-shuttle';

/**
 * Both the button's size and part of its offset, so the two have to stay equal.
 */
const RECENTER_BUTTON_HEIGHT = 46;
/**
 * If the open sheet's top is at 100, the opacity is 0 there, 0.5 at 130 and 1 from 160 on.
 */
const RECENTER_FADE_DISTANCE = 60;
const TO_SHUTTLE = { zoom: 16, duration: 500 };

interface ShuttleRecenterButtonProps {
  shuttle: BookedShuttle;
  /** Where the sheet's top is when it is open all the way. */
  expandedSheetPosition: number;
  /**
   * Measured from the top, so it shrinks as the sheet opens. As a shared value, it moves the
   * button without rendering the component.
   */
  sheetPosition: SharedValue<number>;
}

/** Shows the shuttle on the map, or else the whole way. Moves with the sheet, and fades as that opens. */
export function ShuttleRecenterButton({
  shuttle,
  expandedSheetPosition,
  sheetPosition,
}: ShuttleRecenterButtonProps) {
  const t = useTranslate();
  const store = useAppStore();
  const { mapRef } = use(MapContext);
  const color = useConfigContext().get('themeColors').Icon_neutralUltraHigh;
  // The strip starts at the top of its parent. Taking off the button's height puts its lower edge,
  // not its upper one, at the sheet's position plus gutter minus gap. 'clamp' keeps the opacity
  // between 0 and 1 outside the fade.
  const riding = useAnimatedStyle(() => ({
    opacity: interpolate(
      sheetPosition.get(),
      [expandedSheetPosition, expandedSheetPosition + RECENTER_FADE_DISTANCE],
      [0, 1],
      'clamp',
    ),
    transform: [
      {
        translateY:
          sheetPosition.get() +
          SHUTTLE_TICKET_SHEET_TOP_GUTTER -
          SHUTTLE_TICKET_RECENTER_GAP -
          RECENTER_BUTTON_HEIGHT,
      },
    ],
  }));

  // Reads the store at the press instead of subscribing, so a moving shuttle doesn't render the
  // button. Without a map, nothing happens.
  function recenter() {
    const vehicle = selectShuttleLiveVehicle(store.getState(), shuttle.journeyId, shuttle.booking);
    if (vehicle) mapRef.current?.animateCamera({ ...vehicle.position, ...TO_SHUTTLE });
    else mapRef.current?.fitToMapElements({ duration: TO_SHUTTLE.duration });
  }
  return (
    <Animated.View pointerEvents="box-none" style={[styles.strip, riding]}>
      <Button
        size="md"
        type="secondary"
        testID="shuttle-ticket-recenter"
        accessibilityLabel={t(texts.RecenterMap)}
        prefix={<TargetIcon color={color} />}
        style={styles.button}
        onPress={recenter}
      />
    </Animated.View>
  );
}

/**
 * The strip spans the width, but its box-none lets touches beside the button through.
 */
const styles = StyleSheet.create({
  strip: { position: 'absolute', top: 0, left: 15, right: 15, alignItems: 'flex-end' },
  button: {
    width: RECENTER_BUTTON_HEIGHT,
    height: RECENTER_BUTTON_HEIGHT,
    paddingHorizontal: 0,
    paddingVertical: 0,
    borderRadius: RECENTER_BUTTON_HEIGHT / 2,
    borderWidth: 0,
    ...floatingShadow,
  },
});
