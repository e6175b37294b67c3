import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { PILL_FILL, TOGGLE_ACCENT, TOGGLE_INK, WALK_ACCENT, WalkingFigure } from './walk-look';

interface SegmentProps {
  testID: string;
  eventName?: string;
  selected: boolean;
  icon: 'pin' | 'map' | 'walk';
  label: string;
  footnote?: string;
  onPress(): void;
}

/** One of a few pills, of which one is chosen. */
export function Segment({
  testID,
  eventName = testID,
  selected,
  icon,
  label,
  footnote,
  onPress,
}: SegmentProps) {
  const color = selected ? '#FFFFFF' : TOGGLE_INK;
  return (
    <Pressable
      testID={testID}
      eventName={eventName}
      accessibilityRole="button"
      accessibilityLabel={footnote ? `${label}, ${footnote}` : label}
      aria-selected={selected}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={[
        tailwind.style('flex-row items-center gap-1 px-3 rounded-full'),
        { minHeight: 34, backgroundColor: selected ? TOGGLE_INK : PILL_FILL },
      ]}
    >
      {icon === 'walk' ? <WalkingFigure color={color} /> : <LineIcon name={icon} size={14} color={color} />}
      <Text
        textWithoutTranslation={footnote ? `${label} &` : label}
        type="body-6"
        numberOfLines={1}
        style={{ color }}
      />
      {footnote && (
        <Text
          textWithoutTranslation={footnote}
          type="body-6"
          style={{ color: selected ? TOGGLE_ACCENT : WALK_ACCENT }}
        />
      )}
    </Pressable>
  );
}
