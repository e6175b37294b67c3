/*
 * Shows gates as a horizontal row of radio chips and scrolls to the chosen one. Each chip records
 * its left edge when it is laid out, and an effect looks that edge up whenever the chosen id
 * changes. The choice itself belongs to the parent: a press only reports the gate.
 */
import { useEffect, useRef } from 'react';
import { ScrollView } from 'react-native';
import type { PickupGate } from '@/app/session/places';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

interface GateListProps {
  gates: readonly PickupGate[];
  chosenId?: string;
  onChoose(gate: PickupGate): void;
}

/**
 * Matches the row's `px-5` padding, so a chosen chip lines up with the first one's resting place.
 * A chip starting at 180 scrolls the row to 160.
 */
const EDGE = 20;

/** The gates at which riders are picked up. The chosen one stays in view. */
export function GateList({ gates, chosenId, onChoose }: GateListProps) {
  const theme = useTheme();
  const list = useRef<ScrollView>(null);
  // Left edges by gate id, kept in a ref so that measuring chips causes no render.
  const starts = useRef<Record<string, number>>({});
  useEffect(() => {
    const start = starts.current[chosenId ?? ''];
    // A chip that hasn't been measured yet leaves the row where it is, and a later layout doesn't
    // trigger the scroll.
    if (start !== undefined) list.current?.scrollTo({ x: start - EDGE });
  }, [chosenId]);
  return (
    <ScrollView
      ref={list}
      horizontal
      showsHorizontalScrollIndicator={false}
      accessibilityRole="radiogroup"
      style={theme.style('grow-0 -mx-5')}
      contentContainerStyle={theme.style('px-5 gap-2')}
    >
      {gates.map(gate => {
        const isChosen = gate.id === chosenId;
        return (
          <Pressable
            key={gate.id}
            testID={`gate-${gate.id}`}
            eventName="pickup_gate"
            accessibilityRole="radio"
            aria-checked={isChosen}
            onLayout={({ nativeEvent }) => {
              starts.current[gate.id] = nativeEvent.layout.x;
            }}
            onPress={() => onChoose(gate)}
            style={theme.style(
              'h-10 px-4 rounded-full border justify-center',
              isChosen ? 'bg-primary border-primary' : 'bg-surface border-line',
            )}
          >
            <Text textWithoutTranslation={gate.name} type="body-1" tone={isChosen ? 'onPrimary' : 'text'} />
          </Pressable>
        );
      })}
    </ScrollView>
  );
}
