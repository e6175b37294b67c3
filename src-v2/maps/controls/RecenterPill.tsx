/*
 * Watches the settled region of the map in the store and shows a pill when a new one came from a
 * gesture. The pill stays through later regions, whatever moved the map, until it is pressed.
 */
import { use, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { MapContext } from '../map-context';
import { selectCurrentRegion } from '../map-slice';
import { TargetIcon } from './TargetIcon';

interface RecenterPillProps {
  testID: string;
  accessibilityLabel: string;
  /**
   * Distance from the bottom of the parent.
   */
  bottomOffset: number;
  onRecenter(): void;
}

const BLUE = '#004FB6';

/** Offers the way back once the rider's finger has moved the map. */
export function RecenterPill({ testID, accessibilityLabel, bottomOffset, onRecenter }: RecenterPillProps) {
  const { mapRef } = use(MapContext);
  const settled = useAppSelector(state => selectCurrentRegion(state, mapRef.current?.mapId));
  // Starts with the present region, so a gesture from before this component appeared does not show
  // the pill.
  const [seen, setSeen] = useState(settled);
  const [isVisible, setIsVisible] = useState(false);
  // Compares objects, so the selector must return the same one until the region changes, or
  // rendering would never settle. Setting state here makes React render again at once.
  if (settled !== seen) {
    setSeen(settled);
    if (settled.isGesture) setIsVisible(true);
  }
  if (!isVisible) return null;
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.row, { bottom: bottomOffset }]}
      entering={FadeIn}
      exiting={FadeOut}
    >
      <Button
        size="md"
        type="secondary"
        testID={testID}
        accessibilityLabel={accessibilityLabel}
        prefix={<TargetIcon color={BLUE} size={20} />}
        textKey="Recenter"
        textType="body-1"
        textColor={BLUE}
        style={styles.pill}
        onPress={() => {
          // Hides without waiting for the camera; the next gesture brings it back.
          setIsVisible(false);
          onRecenter();
        }}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'flex-end',
    paddingEnd: 16,
  },
  pill: {
    paddingVertical: 0,
    borderRadius: 20,
    borderWidth: 0,
    boxShadow: '0 4px 10px rgba(20, 23, 31, 0.2)',
  },
});
