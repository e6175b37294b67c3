import { ScrollView, View } from 'react-native';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { Segment } from './Segment';
import { walkTexts } from './walk-texts';

export interface SuggestedPickupToggleProps {
  applied: boolean;
  originalLabel: string;
  chooseLabel: string;
  savingText?: string;
  onSelectOriginal(): void;
  onSelectSuggested(): void;
  /** Given when there are several walks to choose from. */
  onViewAll?(): void;
}

/** The choice between the rider's own place and a walk. */
export function SuggestedPickupToggle({ applied, onViewAll, ...toggle }: SuggestedPickupToggleProps) {
  return (
    <View testID="suggested_pickup_toggle" style={tailwind.style('flex-row items-center gap-2 px-4 pb-2')}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{ gap: 6 }}>
        <Segment
          testID="suggested_pickup_segment_original"
          selected={!applied}
          icon="pin"
          label={toggle.originalLabel}
          onPress={toggle.onSelectOriginal}
        />
        <Segment
          testID="suggested_pickup_segment_suggested"
          selected={applied}
          icon="walk"
          label={toggle.chooseLabel}
          footnote={toggle.savingText}
          onPress={toggle.onSelectSuggested}
        />
      </ScrollView>
      {onViewAll && (
        <Pressable
          testID="suggested_pickup_view_all"
          eventName="suggested_pickup_view_all"
          accessibilityRole="button"
          hitSlop={12}
          onPress={onViewAll}
        >
          <Text textKey={walkTexts.MoreWalks} type="body-6" style={{ color: '#2563EB' }} />
        </Pressable>
      )}
    </View>
  );
}
