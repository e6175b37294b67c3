import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';

/** The row above a step's question: the way back, and room for one more control. */
export const OnboardingHeader = ({ onBack, children }: { onBack?: () => void; children?: ReactNode }) => (
  <View style={tailwind.style('flex-row items-center justify-between h-12 mb-6')}>
    {onBack ? (
      <Pressable
        testID="onboarding-back"
        eventName="onboarding-back"
        accessibilityRole="button"
        accessibilityLabel="Back button"
        accessibilityHint="Go Back"
        hitSlop={8}
        onPress={onBack}
        style={tailwind.style('w-10 h-10 rounded-full items-center justify-center bg-neutral300')}
      >
        <LineIcon name="arrow-left" size={20} />
      </Pressable>
    ) : (
      <View />
    )}
    {children}
  </View>
);
