import { ScrollView } from 'react-native';
import type { PickupGate } from '@/app/session/places';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

interface GateListProps {
  gates: readonly PickupGate[];
  chosenId?: string;
  onChoose(gate: PickupGate): void;
}

/** The gates at which riders are picked up. */
export const GateList = ({ gates, chosenId, onChoose }: GateListProps) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    accessibilityRole="radiogroup"
    style={tailwind.style('grow-0 -mx-5')}
    contentContainerStyle={tailwind.style('px-5 gap-2')}
  >
    {gates.map(gate => {
      const isChosen = gate.id === chosenId;
      return (
        <Pressable
          key={gate.id}
          testID={`gate-${gate.id}`}
          eventName="pickup_gate"
          accessibilityRole="radio"
          accessibilityState={{ checked: isChosen }}
          onPress={() => onChoose(gate)}
          style={tailwind.style(
            'h-10 px-4 rounded-full border justify-center',
            isChosen ? 'bg-neutral900 border-neutral900' : 'bg-white border-neutral400',
          )}
        >
          <Text
            textWithoutTranslation={gate.name}
            type="body-1"
            style={tailwind.style(isChosen ? 'text-white' : 'text-neutral900')}
          />
        </Pressable>
      );
    })}
  </ScrollView>
);
