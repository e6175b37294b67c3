/*
 * Lays out the walk to a gate: a row of tabs for the gates, a numbered picture card for each step,
 * and one button in the footer. The parent decides what a tab or the button does, and which gate
 * and steps come back after a tab is pressed.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { PickupGate } from '@/app/session/places';
import { Button } from '@/design/button/Button';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Image } from '@/design/pictures/Image';
import { Screen } from '@/design/screen/Screen';
import { Tag } from '@/design/selection/Tag';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { gateTexts as texts } from './gate-texts';
import type { PickupInstruction } from './pickup-instructions';

/**
 * The box has a fixed height, so the title below doesn't jump when the picture arrives. Numbers
 * start at 1: index 0 with the title 'Turn left' reads '1. Turn left'.
 */
function InstructionCard({ image, title, index }: PickupInstruction & { index: number }) {
  const t = useTranslate();
  const theme = useTheme();
  // Loading starts over for another gate's steps, because title and image together form the card's
  // key and a new key mounts a new card.
  const [isLoading, setIsLoading] = useState(true);
  return (
    <View style={theme.style('gap-3')}>
      <View style={theme.style('h-[250px] rounded-3xl bg-fill overflow-hidden justify-center')}>
        {isLoading && <ActivityIndicator size="large" color={theme.muted} />}
        <Image
          image={image}
          accessibilityLabel={t(texts.InstructionImage)}
          onLoadEnd={() => setIsLoading(false)}
          style={StyleSheet.absoluteFill}
        />
      </View>
      <Text textWithoutTranslation={`${index + 1}. ${title}`} type="subhead-1" />
    </View>
  );
}

interface PickupInstructionsUIProps {
  steps: readonly PickupInstruction[];
  /**
   * When this is empty the row of tabs is left out, and the steps stand alone.
   */
  gates: readonly PickupGate[];
  /** The gate that the steps lead to. */
  gate?: PickupGate;
  /**
   * Left out, it counts as false, and the button offers the maps app.
   */
  showBooking?: boolean;
  onSelectGate(id: string): void;
  onPress(): void;
}

export function PickupInstructionsUI({
  steps,
  gates,
  gate,
  showBooking,
  onSelectGate,
  onPress,
}: PickupInstructionsUIProps) {
  const theme = useTheme();
  const buttonId = showBooking ? 'pickup_view_book_ride' : 'pickup_view_on_maps';
  // The gate's name is passed in both cases, but only the booking text has a place for it: 'Gate
  // 7' gives 'Book a ride from Gate 7'.
  const footer = (
    <Button
      textKey={showBooking ? texts.BookRideFrom : texts.ViewOnGoogleMaps}
      args={[gate?.name ?? '']}
      numberOfLines={2}
      testID={buttonId}
      onPress={onPress}
    />
  );
  return (
    <Screen titleKey={texts.WalkingDirectionToPickup} footer={footer}>
      <View style={theme.style('gap-5')}>
        {gates.length > 0 && (
          <ScrollView
            horizontal
            accessibilityRole="radiogroup"
            showsHorizontalScrollIndicator={false}
            contentContainerStyle={theme.style('gap-2')}
          >
            {gates.map(({ id, name }) => (
              <Tag
                key={id}
                type="primary"
                accessibilityRole="radio"
                text={name}
                selected={id === gate?.id}
                testID={`pickup_gate_${id}`}
                eventName="pickup_gate"
                eventProps={{ id }}
                onPress={() => onSelectGate(id)}
              />
            ))}
          </ScrollView>
        )}
        {steps.map((step, index) => (
          <InstructionCard key={step.title + step.image} {...step} index={index} />
        ))}
      </View>
    </Screen>
  );
}
