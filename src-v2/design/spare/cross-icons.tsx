/*
 * Draws crosses for closing things and offers one of them as a ready button. `CloseCrossIcon` is
 * the base: the light variant changes its colour, and `CrossButton` wraps it in a `Pressable` with
 * a translated label. The cross in the pill is a separate drawing with a fixed size.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { Path, Rect } from 'react-native-svg';
import { useTranslate } from '@/i18n/translate';
import { Drawing } from '../icons/Drawing';
import { Pressable } from '../press/pressables';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';

/**
 * Serves as both the test id and the event name, so changing it affects tests and logged events
 * together.
 */
const CROSS_BUTTON = '5f2d3b60-94c3-4f3b-8a0e-6b7d1f0b4f7a';
const { neutralMin, neutralUltraHigh } = velkaRombuColors.recovered;

interface CrossProps {
  width?: number;
  height?: number;
  color?: string;
}

/**
 * The lines run from 3 to 13 in a box of 16, which leaves a margin for the square caps that reach
 * past the ends.
 */
export const CloseCrossIcon = ({ width = 16, height = 16, color = neutralUltraHigh }: CrossProps) => (
  <Drawing box={[16, 16]} width={width} height={height}>
    <Path
      d="M3 3l10 10M13 3L3 13"
      stroke={color}
      strokeWidth={1.8}
      strokeLinecap="square"
      strokeLinejoin="round"
    />
  </Drawing>
);

/** A light cross for dark screens. */
export const LightCloseCrossIcon = () => <CloseCrossIcon color={neutralMin} />;

/** A cross in a white pill. */
export const CloseCross = () => (
  <Drawing box={[48, 40]} width={48} height={40}>
    <Rect x={0.5} y={0.5} width={47} height={39} rx={19.5} fill="#FFFFFF" stroke="#E0E3E8" />
    <Path d="M19 15l10 10M29 15L19 25" stroke="#000000" strokeWidth={2} strokeLinecap="round" />
  </Drawing>
);

interface CrossButtonProps {
  onClick: () => void;
  style?: StyleProp<ViewStyle>;
  size?: number;
  /**
   * What a screen reader says. Only null or undefined falls back to the translated "Close"; an
   * empty string is kept as it is.
   */
  accessibilityLabel?: string;
}

export const CrossButton = ({ onClick, style, size = 24, accessibilityLabel }: CrossButtonProps) => {
  const t = useTranslate();
  return (
    <Pressable
      onPress={onClick}
      testID={CROSS_BUTTON}
      eventName={CROSS_BUTTON}
      accessibilityRole="imagebutton"
      // Browsers know no "imagebutton".
      role="button"
      accessibilityLabel={accessibilityLabel ?? t('Close')}
      style={style}
    >
      <CloseCrossIcon width={size} height={size} color="#000000" />
    </Pressable>
  );
};
