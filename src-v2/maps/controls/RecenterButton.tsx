/*
 * Places a round button from two shared values of the sheet, so that it follows the sheet's
 * movement without a React render for each frame. The row around it spans the whole width but lets
 * touches through to the map, and what a press does is left to the parent.
 */
import { StyleSheet } from 'react-native';
import Animated, { LinearTransition, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useConfigContext } from '@/config/ui-config/ConfigProvider';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { designTokens } from '@/design/tokens/design-tokens';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import { mapsLabels } from '../maps-labels';
import { TargetIcon } from './TargetIcon';

interface RecenterButtonProps {
  /** How far the sheet is open: 1 is all the way. */
  sheetAnimatedIndex: SharedValue<number>;
  /** Where the sheet's top edge is. */
  sheetAnimatedPosition: SharedValue<number>;
  /**
   * Lifts the button further above the sheet.
   */
  additionalOffset?: number;
  onPress(): void;
}

/**
 * The button is 44 high, so 2 remain between it and the sheet.
 */
const ABOVE_SHEET = 46;
/**
 * Opacity falls from 1 at this index to 0 at the fully open sheet; at 0.9 it is 0.1 / 0.2 = 0.5.
 * Below 0.8 the quotient exceeds 1, so nothing fades yet.
 */
const FADES_FROM = 0.8;
const spring = LinearTransition.springify().damping(28).stiffness(300).mass(1);

/** Brings the map back to the rider. It rides on top of the sheet and fades as the sheet opens. */
export function RecenterButton(props: RecenterButtonProps) {
  const t = useTranslate();
  const { sheetAnimatedIndex, sheetAnimatedPosition, additionalOffset = 0, onPress } = props;
  const color = useConfigContext().get('themeColors').Icon_neutralUltraHigh;
  const place = useAnimatedStyle(() => ({
    opacity: (1 - sheetAnimatedIndex.value) / (1 - FADES_FROM),
    transform: [{ translateY: sheetAnimatedPosition.value - ABOVE_SHEET - additionalOffset }],
  }));
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.row, tailwind.style(`px-[${designTokens.spacing[16]}]`), place]}
      layout={spring}
    >
      <Button
        size="md"
        type="secondary"
        testID="vr_user_recenter_btn"
        accessibilityLabel={t(mapsLabels.RecenterToCurrentLocation)}
        prefix={<TargetIcon color={color} />}
        style={styles.button}
        onPress={onPress}
      />
    </Animated.View>
  );
}

/**
 * The row starts at the top because `translateY` counts from there.
 */
const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    alignItems: 'flex-end',
  },
  button: {
    width: 44,
    height: 44,
    paddingHorizontal: 0,
    paddingVertical: 0,
    borderRadius: 22,
    borderWidth: 0,
    ...floatingShadow,
  },
});
