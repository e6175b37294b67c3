/*
 * Draws a floating bar with a back button and the names of two stops, an arrow between them.
 * Whether the names can be pressed depends on `onPressStops` alone; their size and place are the
 * same either way.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { useTranslate } from '@/i18n/translate';
import type { ShuttleField } from '../shuttle-slice';

/**
 * The names are shown as they come, without translation.
 */
interface ShuttleRouteHeaderProps {
  sourceName: string;
  destinationName: string;
  onBack(): void;
  /** Makes the names buttons. */
  onPressStops?(field: ShuttleField): void;
}

/** The way back, and the two stops between which the trips run. */
export function ShuttleRouteHeader({
  sourceName,
  destinationName,
  onBack,
  onPressStops,
}: ShuttleRouteHeaderProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Draws one name. The field tells the parent which of the stops was pressed and also keeps the
  // two test ids apart.
  const stop = (field: ShuttleField, name: string) => {
    const text = (
      <Text
        textWithoutTranslation={name}
        type="callout-2"
        numberOfLines={1}
        style={theme.style('max-w-full text-center')}
      />
    );
    // Equal halves keep the arrow in place whatever the names. `min-w-0` lets a half become
    // narrower than its text, so a long name is cut to one line and doesn't push the others out.
    const half = theme.style('flex-1 min-w-0');
    const centred = theme.style('h-11 items-center justify-center');
    // Without a handler it is a plain View, so screen readers don't announce a button that does
    // nothing.
    return onPressStops ? (
      <ScalePressable
        testID={`shuttle-route-header-${field}`}
        accessibilityLabel={name}
        onPress={() => onPressStops(field)}
        containerStyle={half}
        style={centred}
      >
        {text}
      </ScalePressable>
    ) : (
      <View style={[half, centred]}>{text}</View>
    );
  };
  return (
    <View
      style={[theme.style('flex-row items-center gap-1 h-12 px-1 rounded-full bg-surface'), floatingShadow]}
    >
      <ScalePressable
        testID="shuttle-trip-selection-back"
        accessibilityLabel={t('Back')}
        onPress={onBack}
        style={theme.style('w-11 h-11 items-center justify-center')}
      >
        <LineIcon name="chevron-left" size={22} color={theme.muted} />
      </ScalePressable>
      {stop('source', sourceName)}
      <LineIcon name="arrow-right" size={16} color={theme.muted} />
      {stop('destination', destinationName)}
      <View style={theme.style('w-4')} />
    </View>
  );
}
