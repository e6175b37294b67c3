import type { ReactNode } from 'react';
import { Keyboard, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

interface Steps {
  currentStep: number;
  totalSteps: number;
}

/** How many of the steps are done, as bars and as "2 / 3". */
function StepIndicator({ currentStep, totalSteps }: Steps) {
  const steps = Array.from({ length: Math.max(0, totalSteps) }, (_, index) => index + 1);
  return (
    <View
      accessible
      accessibilityHint={String(currentStep / totalSteps)}
      style={tailwind.style('flex-row items-center gap-1.5 mb-8')}
    >
      {steps.map(step => (
        <View
          key={step}
          style={tailwind.style(
            'flex-1 h-1 rounded-full',
            step <= currentStep ? 'bg-neutral900' : 'bg-neutral400',
          )}
        />
      ))}
      <Text
        textWithoutTranslation={`${currentStep} / ${totalSteps}`}
        type="sub-body-600"
        style={tailwind.style('ml-2 text-neutral700')}
      />
    </View>
  );
}

interface OnboardingHeaderProps {
  /** Where the way back leads; without it there is none. */
  onBack?: () => void;
  stepIndicator: Steps;
  /** One more control, at the other end of the row. */
  children?: ReactNode;
}

/** The row above a step's question: the way back, and how far the rider has come. */
export const OnboardingHeader = ({ onBack, stepIndicator, children }: OnboardingHeaderProps) => (
  <View>
    <View style={tailwind.style('flex-row items-center justify-between h-12 mb-4')}>
      {onBack ? (
        <Pressable
          testID="onboarding-back"
          eventName="onboarding-back"
          accessibilityRole="button"
          accessibilityLabel="Back button"
          accessibilityHint="Go Back"
          hitSlop={8}
          onPress={() => {
            Keyboard.dismiss();
            onBack();
          }}
          style={tailwind.style('w-10 h-10 rounded-full items-center justify-center bg-neutral300')}
        >
          <LineIcon name="arrow-left" size={20} />
        </Pressable>
      ) : (
        <View style={tailwind.style('-ml-3')}>
          <EditionLogo />
        </View>
      )}
      {children}
    </View>
    <StepIndicator {...stepIndicator} />
  </View>
);
