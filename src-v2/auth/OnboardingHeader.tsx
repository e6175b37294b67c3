import type { ReactNode } from 'react';
import { Keyboard, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { authLabels } from './auth-labels';

interface Steps {
  currentStep: number;
  totalSteps: number;
}

/** How many of the steps are done, as bars and as "2 / 3". */
function StepIndicator({ currentStep, totalSteps }: Steps) {
  const theme = useTheme();
  const steps = Array.from({ length: Math.max(0, totalSteps) }, (_, index) => index + 1);
  return (
    <View
      accessible
      accessibilityHint={String(currentStep / totalSteps)}
      style={theme.style('flex-row items-center gap-1.5 mb-8')}
    >
      {steps.map(step => (
        <View
          key={step}
          style={theme.style('flex-1 h-1 rounded-full', step <= currentStep ? 'bg-primary' : 'bg-line')}
        />
      ))}
      <Text
        textWithoutTranslation={`${currentStep} / ${totalSteps}`}
        type="sub-body-600"
        tone="muted"
        style={theme.style('ms-2')}
      />
    </View>
  );
}

interface OnboardingHeaderProps {
  /** Where the way back leads; without it there is none. */
  onBack?: () => void;
  stepIndicator: Steps;
  /** For who is signed in already. */
  onLogout?: () => void;
  /** One more control, at the other end of the row. */
  children?: ReactNode;
}

/** The row above a step's question: the way back, and how far the rider has come. */
export const OnboardingHeader = ({ onBack, stepIndicator, onLogout, children }: OnboardingHeaderProps) => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View>
      <View style={theme.style('flex-row items-center justify-between h-12 mb-4')}>
        {onBack ? (
          <Pressable
            testID="onboarding-back"
            eventName="onboarding-back"
            accessibilityRole="button"
            accessibilityLabel={t('BackButton')}
            accessibilityHint={t(authLabels.GoBackHint)}
            hitSlop={8}
            onPress={() => {
              Keyboard.dismiss();
              onBack();
            }}
            style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-fill')}
          >
            <LineIcon name="arrow-left" size={20} />
          </Pressable>
        ) : (
          <View style={theme.style('-ms-3')}>
            <EditionLogo />
          </View>
        )}
        {onLogout && (
          <Button type="link" size="md" textKey="Logout" testID="onboarding-logout" onPress={onLogout} />
        )}
        {children}
      </View>
      <StepIndicator {...stepIndicator} />
    </View>
  );
};
